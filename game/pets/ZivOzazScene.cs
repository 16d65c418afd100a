using App.Account;
using App.Activities.Frame;
using App.Audio;
using App.BackBttn;
using App.Core.Startup;
using App.ErrorHandler.Scripts.Interface;
using App.Loading;
using App.Pets.Engine;
using App.UI.Kit;
using App.Utilities;
using App.ZivOzaz.Scripts.Engine;
using App.ZivOzaz.Scripts.Engine.AdoptionCenter;
using App.ZivOzaz.Scripts.Kivo;
using Kivo.Analytics;
using Kivo.Api;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;

[assembly: Scenes<App.Pets.ZivOzazScene>]

namespace App.Pets;

/// <summary>A meadow with the child's pet, and the room where others wait.</summary>
public sealed class ZivOzazScene : IScenes
{
    public const string Name = "ZivOzaz";

    private const float EdgeGap = 36;
    private const float CareGap = 24;
    private const float PetHeight = 540;
    private const float CarpetY = 800;

    // Each of them would like to come along.
    private const float BetweenWishes = 2.5f;

    public static void Register()
    {
        Samples.RegisterPage(Name, Build);
        Assets.Register("zivozaz_material", new Material());
        Assets.Register(PetAddressable.Place, new NodeTemplate("Place", static () => new Node("Place") { LocalPosition = new(0, -2.96f, 0), Scale = new(1.5f) }));
    }

    private static IEnumerable<Node> Build()
    {
        var background = new SpriteRenderer { SortingLayer = Layers.Background };
        var gui = MakeGui(background);
        var services = GlobalContext.Context;
        var (api, account, loadingScreen) = (services.Need<IApi>(), services.Need<AccountModel>(), services.Need<ILoadingScreen>());
        var (analytics, navigator) = (new ZivOzazAnalytics(services.Need<AnalyticService>()), services.Need<Navigator>());
        var entry = new ZivOzazEntryPoint
        {
            Api = api,
            Account = account,
            Analytics = analytics,
            Navigator = navigator,
            LoadingScreen = loadingScreen,
            AudioPlayer = services.Need<IAudioPlayer>(),
            Way = new WayBack(navigator, loadingScreen, services.Need<IErrorHandlerService>()),
            Gui = gui,
        };
        var (layer, canvas) = MakeAdoptionLayer();
        var adoption = new ZivOzazAdoption
        {
            Api = api,
            Account = account,
            Analytics = analytics,
            LoadingScreen = loadingScreen,
            AdoptionLayer = layer,
            EntryPoint = entry,
            ZivOzazAdoptionCanvas = canvas,
            AdoptionUi = new ZivOzazAdoptionUI { ZivOzazAdoptionCanvas = canvas },
        };
        entry.AdoptionCenter = adoption;
        yield return new Node("Camera", new Camera());
        yield return new Node("Meadow", background);
        yield return new UiNode("Park", new Canvas { SortingLayer = Layers.Hud }, gui.Controls, gui)
        {
            Children =
            {
                gui.BackButton,
                MakeNameField(gui),
                gui.TicketCountText,
                gui.AdoptionCenterButton,
                gui.LeftTabButton.PlacedAt(Anchors.Centre, new(-540, 20)),
                gui.RightTabButton.PlacedAt(Anchors.Centre, new(540, 20)),
                MakeCareRow(gui),
            },
        };
        yield return gui.PopupContainer;
        yield return layer;
        yield return canvas.PopupContainer;
        yield return new Node("Pet park", entry, adoption, canvas, adoption.AdoptionUi);
    }

    private static ZivOzazGui MakeGui(SpriteRenderer background)
    {
        var price = new TicketRow { Size = new(700, 320), At = new(0, 30) };
        var (popup, confirm, cancel) = MakePopup("Tickets", price);
        var adoptionImage = new Image { TakesPointer = false };
        var adoption = new RoundButton("Adoption center", Icon.None, RoundButton.TopBarSize, new RolloverButton()) { Anchors = Anchors.TopRight, At = new(-EdgeGap, -EdgeGap) };
        adoption.Face.Children.Add(new UiNode("Picture", adoptionImage) { Size = new(92) });
        return new ZivOzazGui
        {
            FoodButton = new CareButton("Food", Palette.TintPeach),
            WaterButton = new CareButton("Water", Palette.TintSky),
            WashButton = new CareButton("Wash", Palette.TintLilac),
            PlayButton = new CareButton("Play", Palette.TintLeaf),
            LeftTabButton = new RoundButton("Left", Icon.Back, RoundButton.ArrowSize) { Tone = Tone.Sky, Active = false },
            RightTabButton = new RoundButton("Right", Icon.Next, RoundButton.ArrowSize) { Tone = Tone.Sky, Active = false },
            AdoptionCenterButton = adoption,
            AdoptionCenterImage = adoptionImage,
            BackButton = MakeBack("Back"),
            NameEntryButton = new RoundButton("Keep name", Icon.Check, RoundButton.CloseSize) { Tone = Tone.Go },
            TicketCountText = new TicketCounter { Anchors = Anchors.TopRight, At = new(-EdgeGap - RoundButton.TopBarSize - 20, -46) },
            NameInput = new InputBox("Name", 460, 104, TypeSize.Button).Field,
            Background = background,
            PopupContainer = popup,
            ConfirmButton = confirm,
            CancelButton = cancel,
            Price = price,
            Controls = new CanvasGroup(),
        };
    }

    private static RoundButton MakeBack(string name)
    {
        var back = new RoundButton(name, Icon.Back) { Anchors = Anchors.TopLeft, At = new(EdgeGap, -EdgeGap), Sound = UiSounds.Back };
        return back.With(new AsyncBackButton { Navigator = GlobalContext.Need<Navigator>(), LoadingScreen = GlobalContext.Need<ILoadingScreen>(), Button = back.Button });
    }

    private static UiNode MakeNameField(ZivOzazGui gui)
    {
        var field = (UiNode)gui.NameInput.Node;
        field.Children.Add(new PictureBox("Pencil", "emoji_pencil") { Size = new(54) }.PlacedAt(Anchors.Right, new(-46, 0)));
        return new UiNode("Name place")
        {
            Anchors = Anchors.Top,
            At = new(0, -40),
            Size = field.Size,
            Children = { field, gui.NameEntryButton.PlacedAt(Anchors.Right, new(72, 0)) },
        };
    }

    private static UiNode MakeCareRow(ZivOzazGui gui) => new("Care", new Row { Spacing = CareGap })
    {
        Anchors = Anchors.Bottom,
        At = new(0, 30),
        Size = new((4 * CareButton.Width) + (3 * CareGap), 212),
        Children = { gui.FoodButton, gui.WaterButton, gui.WashButton, gui.PlayButton },
    };

    /// <summary>Too few tickets: there is a way to more.</summary>
    private static (Popup Popup, RoundButton Confirm, RoundButton Cancel) MakePopup(string name, params UiNode[] content)
    {
        var cancel = new RoundButton("Close", Icon.Close, RoundButton.CloseSize, new RolloverButton());
        var confirm = new RoundButton("Earn tickets", Icon.Play, RoundButton.MainSize, new RolloverButton()) { Tone = Tone.Go };
        var popup = new Popup(name, new(820, 620)) { Active = false, CloseButton = cancel };
        foreach (var node in content)
        {
            popup.Panel.Children.Add(node);
        }

        popup.Panel.Children.Add(confirm.PlacedAt(Anchors.Bottom, new(0, 20)));
        return (popup, confirm, cancel);
    }

    private static (UiNode Layer, ZivOzazAdoptionCanvas Canvas) MakeAdoptionLayer()
    {
        var (popupPet, missing) = (new Image { TakesPointer = false }, new TicketRow { Size = new(430, 400), At = new(160, 30) });
        var (popup, confirm, cancel) = MakePopup("Too few tickets", new UiNode("Pet", popupPet) { Size = new(320), At = new(-220, 50) }, missing);
        Image[] pets = [new(), new(), new(), new(), new()];
        var name = new InputBox("New name", 560, 116);
        var pencil = new PictureBox("Pencil", "emoji_pencil") { Size = new(60) };
        name.Children.Add(pencil.PlacedAt(Anchors.Right, new(-50, 0)));
        var price = new TicketCounter("Price") { Anchors = Anchors.Top, At = new(300, -300) };
        var tickets = new TicketCounter { Anchors = Anchors.TopRight, At = new(-EdgeGap, -46) };
        var park = new RoundButton("Back to park", Icon.Back) { Anchors = Anchors.TopLeft, At = new(EdgeGap, -EdgeGap), Sound = UiSounds.Back };
        var canvas = new ZivOzazAdoptionCanvas
        {
            PetZeroIndex = pets[0],
            PetOneIndex = pets[1],
            PetTwoIndex = pets[2],
            PetThreeIndex = pets[3],
            PetFourIndex = pets[4],
            Ticket = price,
            NameInput = name,
            BackToZivOzaz = park,
            BackToZivOzazButton = park,
            NavigationBackButton = MakeBack("Leave"),
            TicketCounter = tickets,
            TopTicketContainer = tickets,
            CenterTicketContainer = price,
            HeaderTextFtue = new NamePill("First pet", 760) { Key = "pets_choose" },
            HeaderTextStandard = new NamePill("Another pet", 760) { Key = "pets_adopt" },
            HeaderTextName = new NamePill("Its name", 760) { Key = "pets_name" },
            PopupContainer = popup,
            PopupConfirmButton = confirm,
            PopupCancelButton = cancel,
            PopupPetImage = popupPet,
            Price = missing,
            EditNameImage = pencil.Image,
            SelectPetButton = new RoundButton("Adopt", Icon.Check, RoundButton.MainSize) { Tone = Tone.Go },
            LeftButton = new RoundButton("Previous pet", Icon.Back, RoundButton.ArrowSize) { Tone = Tone.Sky },
            RightButton = new RoundButton("Next pet", Icon.Next, RoundButton.ArrowSize) { Tone = Tone.Sky },
        };
        canvas.SelectPetButton.Add(new TapMe());
        var wishes = new RestWatch { Seconds = BetweenWishes, Rested = () => pets[Dice.Int(0, pets.Length)].Node.Punch(new(-0.05f, 0.09f), 0.7f, vibrato: 3) };
        var layer = new UiNode("Adoption", new Canvas { SortingLayer = Layers.Hud, Order = 2 }, wishes)
        {
            Active = false,
            Children =
            {
                new PictureBox("Room", ZivOzazAdoptionLoader.Room) { Size = new(2640, 1080), Image = { TakesPointer = true } },
                MakePet(pets[0], -690, 300),
                MakePet(pets[4], 690, 300),
                MakePet(pets[1], -390, 400),
                MakePet(pets[3], 390, 400),
                MakePet(pets[2], 0, PetHeight),
                ((UiNode)canvas.HeaderTextFtue).PlacedAt(Anchors.Top, new(0, -100)),
                ((UiNode)canvas.HeaderTextStandard).PlacedAt(Anchors.Top, new(0, -100)),
                ((UiNode)canvas.HeaderTextName).PlacedAt(Anchors.Top, new(0, -100)),
                canvas.LeftButton.PlacedAt(Anchors.Bottom, new(-600, 130)),
                canvas.RightButton.PlacedAt(Anchors.Bottom, new(600, 130)),
                name.PlacedAt(Anchors.Bottom, new(-120, 130)),
                canvas.SelectPetButton.PlacedAt(Anchors.Bottom, new(330, 130)),
                price,
                canvas.NavigationBackButton,
                park,
                tickets,
            },
        };
        return (layer, canvas);
    }

    /// <summary>Its feet stand on the carpet. Those farther off are smaller, and a tap on one brings it to the middle.</summary>
    private static UiNode MakePet(Image image, float x, float height)
    {
        var button = new Button();
        button.Clicked += static () => UiSounds.Play(UiSounds.Press);
        var pet = new UiNode("Pet", image, button) { Size = new(height * 420 / 440, height) };
        return pet.PlacedAt(Anchors.Top, new(x, (height / 2) + ((PetHeight - height) * 0.16f) - CarpetY));
    }
}
