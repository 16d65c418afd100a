using App.Loading;
using App.UI.Kit;
using Zerin.Engine;

namespace App.UI.Loading;

/// <summary>The look of the loading screen: clouds, who comes out of them if it takes long, the inside of a portal, and a spinner.</summary>
public static class LoadingTemplate
{
    public const string Address = "loading_screen";

    public static Node Build()
    {
        var (indicator, portal) = (new CanvasGroup(), new CanvasGroup());
        var (left, right) = (CloudBank.Draw(1), CloudBank.Draw(-1));
        var sky = Bank("Sky", CloudBank.DrawSky());
        var usualLoader = new DefaultLoader { Layout = new(), Sky = sky, Company = new() };
        var hamsterLoader = new HamsterLoader { Layout = new(), Left = Bank("Left", left), Right = Bank("Right", right), Company = new() };
        var cloudLoader = new CloudLoader { Layout = new(), Left = Bank("Left", left), Right = Bank("Right", right), Company = new() };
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
                new UiNode("Cloud", usualLoader.Layout) { Anchors = Anchors.Fill, Children = { sky, Kivo(usualLoader.Company) } },
                Curtain("Hamster", hamsterLoader, HamsterWheel(hamsterLoader.Company)),
                Curtain("Clouds", cloudLoader, Kivo(cloudLoader.Company)),
                Leap(portal, whirlLoader.Whirl),
            },
        };
    }

    private static UiNode Curtain(string name, CloudLoader loader, UiNode company) =>
        new(name, loader.Layout) { Anchors = Anchors.Fill, Children = { loader.Left, loader.Right, company } };

    /// <summary>Rides on a cloud of its own.</summary>
    private static UiNode Kivo(CanvasGroup group) => new("Kivo", group)
    {
        Children =
        {
            new UiNode("Ride", new Bob { Height = 26, HopsASecond = 0.5f })
            {
                Children =
                {
                    new UiNode("Shadow", new GroundShadow()) { At = new(0, -370), Size = new(560, 70) },
                    new PictureBox("Cloud", "art_cloud") { At = new(0, -210), Size = new(620, 330) },
                    new UiNode("Character", new CharacterFigure { Animation = "WavingHello" }) { At = new(0, 60), Size = new(420, 440) },
                },
            },
        },
    };

    private static UiNode HamsterWheel(CanvasGroup group) => new("Wheel", group)
    {
        Children =
        {
            new UiNode("Shadow", new GroundShadow()) { At = new(0, -330), Size = new(620, 90) },
            new UiNode("Stand", new WheelStand()) { At = new(0, -148), Size = new(420, 364) },
            new UiNode("Wheel", new Wheel()) { Size = new(620) },
            new UiNode("Runner", new Bob { Height = 16, HopsASecond = 3 })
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
    private static UiNode Bank(string name, Sprite picture) => new(name, new Image { Sprite = picture }) { Size = picture.Size };

    /// <summary>Large enough for the corners of the widest screen, however it turns.</summary>
    private static UiNode Turning(Whirl whirl)
    {
        var diagonal = MathF.Sqrt((Screen.Width * Screen.Width) + (Screen.Height * Screen.Height));
        return new("Whirl", whirl, new Turn { DegreesASecond = -70 }) { Size = new(diagonal + 40) };
    }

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

    private static UiNode Waiting(CanvasGroup group) => new("Indicator", group, new Plate { Radius = Plate.Pill, Shadow = Shadow.Popup })
    {
        Size = new(180),
        Children = { new UiNode("Spinner", new Spinner()) { Size = new(130) } },
    };
}
