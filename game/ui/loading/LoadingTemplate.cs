using Zerin.Engine;

namespace App.Loading;

/// <summary>The look of the loading screen.</summary>
public static class LoadingTemplate
{
    public const string Address = "loading_screen";

    public static Node Build()
    {
        var (indicator, usual, hamster) = (new CanvasGroup(), new CanvasGroup(), new CanvasGroup());
        var usualLoader = new DefaultLoader { Layout = usual };
        var hamsterLoader = new HamsterLoader { Layout = hamster };
        var screen = new LoadingScreen
        {
            Indicator = indicator,
            FullLoadingScreens = new Dictionary<LoadingScreenType, IFullLoader>
            {
                [LoadingScreenType.DEFAULT] = usualLoader,
                [LoadingScreenType.HAMSTER] = hamsterLoader,
            },
        };
        return new UiNode("Loading", new Canvas(), screen, usualLoader, hamsterLoader)
        {
            Children =
            {
                new UiNode("Usual", usual) { Anchors = Anchors.Fill },
                new UiNode("Hamster", hamster) { Anchors = Anchors.Fill },
                new UiNode("Indicator", indicator),
            },
        };
    }
}
