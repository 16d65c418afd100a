using App.OnboardingVideoPlayer.Scripts.UI;
using App.UI.Kit;
using Zerin.Engine;

namespace App.OnboardingVideoPlayer.Scripts;

/// <summary>The film fills the screen.</summary>
public static class OnboardingVideoTemplate
{
    public const string Address = "OnboardingVideoPlayer";

    private const float BarWidth = 1200;
    private const float EdgeGap = 36;

    public static UiNode Build()
    {
        var (player, panel) = (new VideoPlayer(), new Button());
        var wrapper = new VideoPlayerWrapper { Player = player };
        var controls = new VideoPlayerUI
        {
            VideoPlayerWrapper = wrapper,
            Bar = new Panel("Controls", new(BarWidth, 156)) { Radius = Plate.Pill, Shadow = Shadow.Popup, Anchors = Anchors.Bottom, At = new(0, EdgeGap) },
            PlayButton = new RoundButton("Pause", Icon.Pause) { Tone = Tone.Sky },
            SkipButton = new RoundButton("Skip", Icon.Next) { Anchors = Anchors.TopRight, At = new(-EdgeGap, -EdgeGap) },
            PlayerPanel = panel,
            ElapsedTime = new Text("Elapsed", TypeSize.Help) { Words = "00:00" },
            TotalTime = new Text("Total", TypeSize.Help),
            Scrubber = new ProgressBar("Progress", 680),
        };
        controls.ElapsedTime.Size = controls.TotalTime.Size = new(130, 60);
        controls.Bar.Children.Add(controls.PlayButton.PlacedAt(Anchors.Left, new(84, 0)));
        controls.Bar.Children.Add(controls.ElapsedTime.PlacedAt(Anchors.Left, new(230, 0)));
        controls.Bar.Children.Add(controls.Scrubber.PlacedAt(Anchors.Centre, new(50, 0)));
        controls.Bar.Children.Add(controls.TotalTime.PlacedAt(Anchors.Right, new(-100, 0)));
        var layout = new CanvasGroup();
        var ground = new UiNode("Ground", new Plate { Radius = 0, Fill = Palette.Ink }) { Active = false, Anchors = Anchors.Fill };
        return new UiNode("Onboarding video", new Canvas { SortingLayer = Layers.Popup }, layout, new OnboardingVideo
        {
            Layout = layout,
            Ground = ground,
            VideoPlayerWrapper = wrapper,
        })
        {
            Children =
            {
                ground,
                new UiNode("Film", new Image(), player, wrapper, panel, controls) { Anchors = Anchors.Fill },
                controls.Bar,
                controls.SkipButton,
            },
        };
    }
}
