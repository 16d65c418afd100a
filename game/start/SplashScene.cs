using App.Account.Options;
using App.UI.Kit;
using App.UI.Splash;
using Zerin.Engine;

namespace App.SplashScreen;

/// <summary>The first thing that is seen: the logo on the whole screen.</summary>
public static class SplashScene
{
    public const string Name = "SplashScreen";

    private const float FadeSeconds = 0.15f;

    public static IEnumerable<Node> Build()
    {
        SplashScreen? splash = null;
        var logo = new CanvasGroup();
        var video = new VideoPlayer { Sound = new AudioSource() };
        splash = new SplashScreen
        {
            Video = video,
            Fade = new Animator
            {
                States =
                [
                    new("Logo", 1) { Loops = true, Triggers = [("video_ended", "FadeOut")] },
                    new("FadeOut", FadeSeconds)
                    {
                        Move = share => logo.Alpha = 1 - share,
                        Events = [(1, () => splash?.OnFadeOutComplete())],
                    },
                ],
            },
        };

        yield return new Node("Camera", new Camera());
        yield return new Node("Window", new StoredWindow());
        yield return new UiNode("Splash", new Canvas { SortingLayer = Layers.Loading, Order = 1 }, logo, splash, splash.Fade)
        {
            Children =
            {
                new UiNode("Sky", new SkyDrawing()) { Anchors = Anchors.Fill },
                new UiNode("Logo", new Image(), video, video.Sound) { Anchors = Anchors.Fill },
            },
        };
    }
}
