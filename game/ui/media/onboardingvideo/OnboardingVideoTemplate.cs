using App.Audio;
using App.UI.Kit;
using App.UI.Media.Controls;
using Kivo.Analytics;
using Zerin.Engine;
using Zerin.State;

namespace App.OnboardingVideoPlayer.Scripts;

/// <summary>The film fills the screen.</summary>
public static class OnboardingVideoTemplate
{
    public const string Address = "OnboardingVideoPlayer";

    private const float EdgeGap = 36;
    private const float LongestRestSeconds = 15;

    /// <param name="canWind">For grown-ups. Children can only go on.</param>
    public static UiNode Build(bool canWind = false)
    {
        var (player, panel) = (new VideoPlayer(), new Button());
        var wrapper = new VideoPlayerWrapper { Player = player, Analytics = new(GlobalContext.Context.Find<AnalyticService>()) };
        var controls = new PlayerControls { Player = wrapper, PlayerPanel = panel, CanWind = canWind, StartsVisible = false, LongestRestSeconds = LongestRestSeconds };
        var skip = new RoundButton("Skip", Icon.Next) { Anchors = Anchors.TopRight, At = new(-EdgeGap, -EdgeGap) };
        skip.Clicked += wrapper.Skip;
        var layout = new CanvasGroup();
        var ground = new UiNode("Ground", new Plate { Radius = 0, Fill = Palette.Ink }) { Active = false, Anchors = Anchors.Fill };
        return new UiNode("Onboarding video", new Canvas { SortingLayer = Layers.Popup }, layout, new OnboardingVideo
        {
            AudioPlayer = GlobalContext.Need<IAudioPlayer>(),
            Layout = layout,
            Ground = ground,
            VideoPlayerWrapper = wrapper,
        })
        {
            Children =
            {
                ground,
                new UiNode("Film", new Image(), player, wrapper, panel, controls) { Anchors = Anchors.Fill },
                controls.Nodes,
                skip,
            },
        };
    }
}
