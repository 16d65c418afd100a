/*
 * Builds the nodes of the splash: a camera, and a canvas with a drawn gradient and a video. The
 * animator loops in "Logo" until "video_ended" moves it to "FadeOut", which lowers the alpha of
 * the canvas group and at its end calls the splash component.
 */
using Zerin.Engine;

namespace App.SplashScreen;

/// <summary>The first thing that is seen: the logo on the whole screen, with the colours of its edges beside it.</summary>
public static class SplashScene
{
    public const string Name = "SplashScreen";

    private const float FadeSeconds = 0.3f;

    private static readonly Colour Sky = Colour.Hex("#BDE7FB");
    private static readonly Colour Ground = Colour.Hex("#FFF6E6");

    /// <summary>
    /// An iterator: nothing is created until the result is enumerated, and enumerating it again
    /// builds a second set.
    /// </summary>
    public static IEnumerable<Node> Build()
    {
        // Declared ahead of its initializer because the fade's end event captures it; the event
        // reads the variable only when it fires.
        SplashScreen? splash = null;
        var everything = new CanvasGroup();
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
                        Move = share => everything.Alpha = 1 - share,
                        Events = [(1, () => splash?.OnFadeOutComplete())],
                    },
                ],
            },
        };

        yield return new Node("Camera", new Camera());
        yield return new UiNode("Splash", new Canvas(), everything, splash, splash.Fade)
        {
            Children =
            {
                new UiNode("Sky", new Image { Sprite = Sprite.Draw(16, 1080, DrawSky), KeepsAspect = false }) { Anchors = Anchors.Fill, Size = default },
                new UiNode("Logo", new Image(), video, video.Sound) { Anchors = Anchors.Fill, Size = default },
            },
        };
    }

    private static void DrawSky(IPen pen) =>
        pen.Fill(Outline.Box(new(0, 0, 16, 1080)), Ink.Down(0, 1080, Sky, Ground));
}
