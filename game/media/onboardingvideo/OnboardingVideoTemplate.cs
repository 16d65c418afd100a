using App.UI.Kit;
using Zerin.Engine;

namespace App.OnboardingVideoPlayer.Scripts;

/// <summary>The film fills the screen; one button leads on.</summary>
public static class OnboardingVideoTemplate
{
    public const string Address = "OnboardingVideoPlayer";

    public static UiNode Build()
    {
        var skip = new RoundButton("Skip", Icon.Next) { Anchors = Anchors.TopRight, At = new(-36, -36) };
        var player = new VideoPlayer { Sound = new AudioSource() };
        return new UiNode("Onboarding video", new Canvas { SortingLayer = Layers.Popup }, new OnboardingVideo { Player = player, SkipButton = skip.Button })
        {
            Children =
            {
                new UiNode("Ground", new Plate { Radius = 0, Fill = Palette.Ink }) { Anchors = Anchors.Fill },
                new UiNode("Film", new Image(), player, player.Sound) { Anchors = Anchors.Fill },
                skip,
            },
        };
    }
}
