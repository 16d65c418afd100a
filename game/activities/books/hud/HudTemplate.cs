using App.UI.Kit;
using Zerin.Engine;

namespace Zerin.BookPlayer.V3;

/// <summary>A title above, a bar below. The way back is the same button as in every activity, which is always there.</summary>
public static class HudTemplate
{
    public const float HiddenFooter = -250;

    private const float FooterHeight = 148;

    public static UiNode Build()
    {
        var parts = new HudParts { Landscape = MakeLayout("Landscape", 1200), Portrait = MakeLayout("Portrait", 720) };
        return new UiNode("ECSBookPlayerUI", new Canvas { SortingLayer = Layers.Hud }, parts) { Children = { parts.Landscape.Root, parts.Portrait.Root } };
    }

    private static HudLayout MakeLayout(string name, float width)
    {
        var group = new CanvasGroup { Alpha = 0, TakesPointer = false };
        var title = new Text("BookTitle", TypeSize.ChildName) { Anchors = Anchors.Centre, Size = new(width * 0.6f, 70) };
        var header = new UiNode("HeaderContent", group) { Anchors = Anchors.Top, At = new(0, -8), Size = new(width * 0.66f, 76), Children = { title } };
        header.Add(new Plate { Radius = Plate.Pill, Fill = Palette.Cream.WithAlpha(0.9f) });

        var playPause = new RoundButton("PlayPause", Icon.Pause) { Tone = Tone.Sky, Anchors = Anchors.Left, At = new(24, 0) };
        var replay = new RoundButton("Replay", Icon.Replay) { Anchors = Anchors.Left, At = new(160, 0) };
        var slider = new SliderBar("TimelineSlider", width - 420) { Anchors = Anchors.Centre, At = new(10, 0) };
        var at = new Text("PageNumberAt", TypeSize.Help) { Anchors = Anchors.Right, At = new(-100, 0), Size = new(80, 60), Align = TextAlign.Right };
        var of = new Text("Of", TypeSize.Help) { Words = "/", Anchors = Anchors.Right, At = new(-80, 0), Size = new(20, 60) };
        var total = new Text("TotalNumberOfPages", TypeSize.Help) { Anchors = Anchors.Right, At = new(-24, 0), Size = new(56, 60), Align = TextAlign.Left };
        var footer = new UiNode("FooterContent", new Plate { Radius = Plate.Pill, Fill = Palette.Cream, Shadow = Shadow.Popup })
        {
            Anchors = Anchors.Bottom,
            At = new(0, HiddenFooter),
            Size = new(width, FooterHeight),
            Children = { playPause, replay, slider, at, of, total },
        };
        var root = new UiNode(name) { Anchors = Anchors.Fill, Active = false, Children = { header, footer } };
        return new(root, footer, group, header, title, slider, playPause, replay, total, at);
    }
}
