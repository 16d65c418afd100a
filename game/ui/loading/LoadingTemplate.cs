using App.UI.Kit;
using Zerin.Engine;

namespace App.Loading;

/// <summary>The look of the loading screen: the character on its way, the hamster in its wheel, and a spinner.</summary>
public static class LoadingTemplate
{
    public const string Address = "loading_screen";

    private const float WayY = 150;
    private const float WalkPixelsASecond = 330;
    private const float ArrivalSeconds = 0.6f;

    private static readonly Colour Sky = Palette.TintSky;
    private static readonly Colour FarHill = Colour.Hex("#BFE8CB");
    private static readonly Colour NearHill = Colour.Hex("#93D79A");
    private static readonly Colour Shavings = Colour.Hex("#F5D39A");
    private static readonly Colour Meadow = Colour.Hex("#7FCE6B");

    public static Node Build()
    {
        var (indicator, usual, hamster, sky, portal) = (new CanvasGroup(), new CanvasGroup(), new CanvasGroup(), new CanvasGroup(), new CanvasGroup());
        var usualLoader = new DefaultLoader { Layout = usual };
        var hamsterLoader = new HamsterLoader { Layout = hamster };
        var cloudLoader = new CloudLoader { Layout = sky, Left = Bank("Left", side: 1), Right = Bank("Right", side: -1) };
        var whirlLoader = new WhirlLoader { Layout = portal, Whirl = Turning(new Whirl()) };
        var screen = new LoadingScreen
        {
            Indicator = indicator,
            FullLoadingScreens = new Dictionary<LoadingScreenType, IFullLoader>
            {
                [LoadingScreenType.DEFAULT] = usualLoader,
                [LoadingScreenType.HAMSTER] = hamsterLoader,
                [LoadingScreenType.CLOUDS] = cloudLoader,
                [LoadingScreenType.WHIRL] = whirlLoader,
            },
        };
        return new UiNode("Loading", new Canvas { SortingLayer = Layers.Loading }, screen, usualLoader, hamsterLoader, cloudLoader, whirlLoader)
        {
            // No spinner turns over a cover.
            Children =
            {
                Waiting(indicator),
                Walk(usual),
                HamsterWheel(hamster),
                new UiNode("Clouds", sky) { Anchors = Anchors.Fill, Children = { cloudLoader.Left, cloudLoader.Right } },
                Leap(portal, whirlLoader.Whirl),
            },
        };
    }

    private static UiNode Walk(CanvasGroup group) => new("Walk", group, new Plate { Radius = 0, Fill = Ink.Down(0, 1080, Sky, Palette.Cream) })
    {
        Anchors = Anchors.Fill,
        Children =
        {
            Strip("Clouds", new Clouds { Period = 1300 }, 1300, 640, 400, 24),
            Strip("Far hill", new Hill { Period = 1500, Swing = 60, Top = FarHill, Foot = NearHill }, 1500, 0, 560, 60),
            Strip("Near hill", new Hill { Period = 1100, Swing = 36, Top = NearHill, Foot = Meadow }, 1100, 0, 400, 140),
            Strip("Trees", new Trees { Period = 1250 }, 1250, 270, 300, 230),
            Strip("Meadow", new Hill { Period = 900, Swing = 0, Top = Meadow, Foot = Colour.Hex("#5DB95C") }, 900, 0, 290, WalkPixelsASecond),
            Strip("Way", new Way { Period = 700 }, 700, WayY - 64, 112, WalkPixelsASecond),
            Walker(),
        },
    };

    /// <summary>Its figure is read while the first cover is up already, so it comes in from the left then.</summary>
    private static UiNode Walker()
    {
        var figure = new CharacterFigure { Animation = "walk" };
        var walker = new UiNode("Walker")
        {
            Anchors = Anchors.Bottom,
            At = new(0, WayY - 34),
            Size = new(420, 466),
            LocalPosition = new(-Screen.Width, 0, 0),
            Children =
            {
                new UiNode("Shadow", new GroundShadow()) { Anchors = Anchors.Bottom, Size = new(280, 56) },
                new UiNode("Character", figure) { Anchors = Anchors.Top, Size = new(420, 440) },
            },
        };
        figure.Appeared += () => walker.MoveLocalXTo(0, ArrivalSeconds);
        return walker;
    }

    private static UiNode HamsterWheel(CanvasGroup group) => new("Hamster", group, new Plate { Radius = 0, Fill = Ink.Down(0, 1080, Palette.TintPeach, Palette.Cream) })
    {
        Anchors = Anchors.Fill,
        Children =
        {
            Ground("Far shavings", new Hill { Period = 1300, Swing = 40, Top = Colour.Hex("#FBE3BC"), Foot = Shavings }, 420),
            Ground("Shavings", new Hill { Period = 900, Swing = 22, Top = Shavings, Foot = Colour.Hex("#E8BE7A") }, 290),
            new UiNode("Shadow", new GroundShadow()) { At = new(0, -330), Size = new(620, 90) },
            new UiNode("Stand", new WheelStand()) { At = new(0, -148), Size = new(420, 364) },
            new UiNode("Wheel", new Wheel()) { Size = new(620) },
            new UiNode("Runner", new Bob())
            {
                Children =
                {
                    new UiNode("Body", new HamsterBody()) { At = new(-40, -170), Size = new(270, 190) },
                    new PictureBox("Head", "emoji_hamster") { At = new(74, -80), Size = new(230) },
                },
            },
        },
    };

    // Nothing behind may be touched any more.
    private static UiNode Bank(string name, int side)
    {
        var picture = CloudBank.Draw(side);
        return new(name, new Image { Sprite = picture }) { Size = picture.Size };
    }

    /// <summary>Large enough for the corners of the widest screen, however it turns.</summary>
    private static UiNode Turning(Whirl whirl) => new("Whirl", whirl, new Turn { DegreesASecond = -70 }) { Size = new(MathF.Sqrt((Screen.Width * Screen.Width) + (Screen.Height * Screen.Height)) + 40) };

    private static UiNode Leap(CanvasGroup group, UiNode whirl) => new("Leap", group)
    {
        Anchors = Anchors.Fill,
        Children =
        {
            whirl,
            new UiNode("Traveller", new Turn { DegreesASecond = 150 })
            {
                Children = { new UiNode("Character", new CharacterFigure { Animation = "swim_cycle" }) { Size = new(300, 330), At = new(0, 90) } },
            },
        },
    };

    /// <summary>Stands still, and ends beside the screen.</summary>
    private static UiNode Ground(string name, Hill hill, float height) => new(name, hill) { Anchors = Anchors.BottomEdge, Size = new(80, height) };

    private static UiNode Waiting(CanvasGroup group) => new("Indicator", group, new Plate { Radius = Plate.Pill, Shadow = Shadow.Popup })
    {
        Size = new(180),
        Children = { new UiNode("Spinner", new Spinner()) { Size = new(130) } },
    };

    private static UiNode Strip(string name, Drawing drawing, float period, float y, float height, float speed) =>
        new(name, drawing, new Rolling { Period = period, Speed = speed })
        {
            Anchors = Anchors.BottomEdge,
            Pivot = default,
            At = new(0, y),
            Size = new(period, height),
        };
}
