using System.Numerics;
using App.Account;
using App.Account.Hud;
using App.Audio;
using App.BackBttn;
using App.Core.Startup;
using App.Loading;
using App.TicketTown.Map.Scripts;
using App.UI.Audio;
using App.UI.Kit;
using App.UI.Landscape;
using App.UI.Scripts;
using App.Utilities;
using Kivo.Api;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;

[assembly: Scenes<App.TicketTown.Map.TicketTownMapScene>]

namespace App.TicketTown.Map;

/// <summary>Two streets with eight houses, seen from above the clouds.</summary>
public sealed class TicketTownMapScene : IScenes
{
    public const string Name = "TicketTownMap";

    private const string PetPark = "ZivOzaz";
    private const float EdgeGap = 36;
    private const float BackButtonRoom = 144;
    private const float UpperStreetScale = 0.94f;
    private const float LowerStreetScale = 1.02f;
    private const float LongestTap = 1.5f;
    private const float BetweenHops = 5;
    private const float BetweenNames = 8;
    private const int MostNames = 6;
    private const float SkyWidth = 28;

    private static readonly TicketTownCameraSizeValues CameraSizes = new(6.4f, 7.2f, 5.4f, 6, 5.4f);

    // Place and size.
    private static readonly (Vector2 Foot, float Scale)[] Trees =
        [(new(500, 562), 0.7f), (new(1424, 558), 0.7f), (new(500, 764), 0.66f), (new(1420, 768), 0.7f), (new(500, 936), 0.8f), (new(1880, 784), 0.8f), (new(20, 700), 0.9f),
         (new(-120, 560), 0.8f), (new(2040, 560), 0.8f), (new(-200, 940), 1), (new(2100, 930), 1)];

    public static void Register() => Samples.RegisterPage(Name, Build);

    private static IEnumerable<Node> Build()
    {
        var services = GlobalContext.Context;
        var (api, children) = (services.Need<IApi>(), services.Need<AccountModel>().ProfileModel);
        var (navigator, loadingScreen) = (services.Need<Navigator>(), services.Need<ILoadingScreen>());
        var familyList = ChildSelectTemplate.Build(out var family);
        var hud = GameplayHud.Build(family.ShowChildSelect, left: EdgeGap + BackButtonRoom);
        var back = new RoundButton("Back", Icon.Back) { Anchors = Anchors.TopLeft, At = new(EdgeGap, -EdgeGap), Sound = UiSounds.Back };
        var backButton = new AsyncBackButton { Navigator = navigator, LoadingScreen = loadingScreen, Button = back.Button };
        var sounds = new AnimationEvents { IntroSound = "sound_clouds_part", OutroSound = "sound_clouds_close" };
        var clouds = new CloudCurtain { Sounds = sounds };
        var houses = House.All.ToDictionary(static house => house, static _ => new RolloverSprite { ClickTime = LongestTap });
        var buildings = House.All.Select(house => MakeBuilding(house, api, children)).ToArray();
        var game = new TicketTownMapGame
        {
            Family = children,
            Navigator = navigator,
            LoadingScreen = loadingScreen,
            AudioPlayer = services.Need<IAudioPlayer>(),
            Bgm = "town_music",
            Ui = hud.Need<GameplayUI>(),
            BackButton = backButton,
            Clouds = clouds,
            Houses = houses,
        };
        return
        [
            new Node("Camera", new Camera { OrthographicSize = CameraSizes.For(GuiUtilities.GetAspect()) }) { Tag = Camera.MainTag },
            new Node("Town", new SpriteRenderer { Sprite = TownPainter.Draw(), Order = TownOrder.Ground }),
            MakeSky(),
            .. Trees.Select(static (tree, index) => MakeTree(tree.Foot, tree.Scale, index)),
            .. buildings.Select(building => MakeHouse(building, houses[building.House])),
            new Node("Traffic") { LocalPosition = new(-SkyWidth / 2, -4.55f, 0), Children = { MakeTraffic() } },
            new Node("Clouds", sounds, clouds),
            hud,
            .. familyList,
            new UiNode("Leave", new Canvas { SortingLayer = Layers.Hud, Order = 1 }, new CanvasGroup(), backButton) { Children = { back } },
            new Node(
                "Game",
                game,
                new RestWatch { Seconds = BetweenHops, Rested = () => AnyOf(buildings).Hop(), IsBusy = static () => Narrator.IsSpeaking },
                new Reminder { Seconds = BetweenNames, Most = MostNames, Say = () => game.Introduce(AnyOf(buildings)), IsBusy = () => game.IsCovered }),
        ];
    }

    private static Building AnyOf(Building[] buildings) => buildings[Dice.Int(0, buildings.Length)];

    private static Building MakeBuilding(House house, IApi api, ProfileModel family)
    {
        var order = house.IsInFront ? TownOrder.LowerStreet : TownOrder.UpperStreet;
        return new Building
        {
            House = house,
            Order = order,
            Host = house.Host is { } who ? new CharacterFigure { Who = who, Animation = "idle", Order = order + 4 } : null,
            Pet = house.Pet is { } pet ? new TownPet { Api = api, Family = family, Kind = pet.Kind, Coat = pet.Coat, Order = order + 4, StandsIn = house.Scene == PetPark } : null,
        };
    }

    private static Node MakeHouse(Building building, RolloverSprite taps)
    {
        var (house, order) = (building.House, building.Order);
        var node = new Node(house.Name, new BoxCollider { Size = new(3.5f, 3.2f), Offset = new(0, 1.6f) }, taps, building);
        if (house.Sign is { } sign)
        {
            node.Children.Add(new Node("Sign", new WorldPicture { Address = sign.Picture, Width = sign.Width, Order = order + 2 }) { LocalPosition = new(0, sign.Height / Screen.PixelsPerUnit, 0) });
            if (house.HasWheel)
            {
                node.Children[^1].Add(new WheelRun());
            }
        }

        if (house.Pet is { } place && building.Pet is { } pet)
        {
            node.Children.Add(new Node("Pet", pet) { LocalPosition = new(place.X, -0.08f, 0), Scale = new(place.Size) });
        }

        if (building.Host is { } host)
        {
            node.Children.Add(new Node("Host", host) { LocalPosition = new(1.75f, -0.2f, 0), Scale = new(0.52f) });
        }

        return new Node("Place") { LocalPosition = TownPainter.ToWorld(house.Door), Scale = new(house.IsInFront ? LowerStreetScale : UpperStreetScale), Children = { node } };
    }

    /// <summary>Goes along the lower street, behind nobody.</summary>
    private static IEnumerable<Node> MakeTraffic() =>
        [MakeCar("taxi", "emoji_taxi", new(4, 0), 0.9f, TownOrder.LowerStreet + 8), MakeCar("car", "emoji_automobile", new(18, 0.22f), 0.7f, TownOrder.LowerStreet + 6)];

    private static Node MakeCar(string word, string picture, Vector2 place, float speed, int order)
    {
        var (street, touch) = (new Drift { Speed = speed, Width = SkyWidth }, new Speaking { Picture = word });
        return new Node("Street", street)
        {
            LocalPosition = new(place, 0),
            Children =
            {
                new Node(
                    "Car",
                    new WorldPicture { Address = picture, Width = 130, Order = order, FlipX = true },
                    new Sway { Degrees = 1.2f, Start = place.X * 50 },
                    new BoxCollider { Size = new(1.5f, 1.1f) },
                    touch,
                    new Car { Street = street, Touch = touch }),
            },
        };
    }

    private static Node MakeTree(Vector2 foot, float scale, int index)
    {
        var order = foot.Y > 800 ? TownOrder.LowerStreet - 2 : TownOrder.UpperStreet - 2;
        var tree = new Node(
            "Tree",
            new SpriteRenderer { Sprite = TownPainter.DrawTree(), Order = order },
            new Sway { Degrees = 1.6f, Start = index * 90 },
            new BoxCollider { Size = new(1.1f, 1.7f), Offset = new(0, 0.85f) })
        {
            LocalPosition = TownPainter.ToWorld(foot),
            Scale = new(scale),
        };
        return Dropping(TownSpecks.Leaves, "tree", tree);
    }

    /// <summary>Clouds come in left of every screen and go out right of it.</summary>
    private static Node MakeSky() => new("Sky")
    {
        LocalPosition = new(-SkyWidth / 2, 0, 0),
        Children =
        {
            MakeCloud(3.4f, 3.7f, 0.7f, 0.1f),
            MakeCloud(8, 4.4f, 0.8f, 0.16f),
            MakeCloud(15, 4.6f, 0.62f, 0.12f),
            MakeCloud(22, 3.5f, 0.75f, 0.14f),
            MakeCloud(26, 4.8f, 0.6f, 0.11f),
        },
    };

    private static Node MakeCloud(float x, float y, float scale, float speed) => new("Cloud", new Drift { Speed = speed, Width = SkyWidth })
    {
        LocalPosition = new(x, y, 0),
        Children =
        {
            Dropping(TownSpecks.Rain, "cloud", new Node(
                "Picture",
                new SpriteRenderer { Sprite = TownPainter.DrawCloud(), Order = TownOrder.Sky },
                new AmbientCloud(),
                new BoxCollider { Size = new(2.5f, 1.3f) })
            {
                Scale = new(scale),
            }),
        },
    };

    /// <summary>A tap shakes something out of it.</summary>
    private static Node Dropping(Func<Node> makeSpecks, string word, Node node)
    {
        node.Add(new Speaking { Picture = word }).Tapped += () => node.Children.Add(makeSpecks());
        return node;
    }
}
