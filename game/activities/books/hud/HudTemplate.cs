using App.UI.Kit;
using Zerin.Engine;

namespace App.Activities.Books.Hud;

/// <summary>A title above, a bar below. The way back is the same button as in every activity, which is always there.</summary>
public static class HudTemplate
{
    public const float HiddenFooter = -250;

    private const float FooterHeight = 148;

    // From the left edge to the bar, beside one button or two, and from the bar to the right edge.
    private const float RoomForOne = 220;
    private const float RoomForTwo = 296;
    private const float RoomForPages = 200;

    public static UiNode Build()
    {
        var parts = new HudParts { Landscape = MakeLayout("Landscape", 1200), Portrait = MakeLayout("Portrait", 720) };
        return new UiNode("ECSBookPlayerUI", new Canvas { SortingLayer = Layers.Hud }, parts) { Children = { parts.Landscape.Root, parts.Portrait.Root } };
    }

    public static void FitSlider(HudLayout layout, bool hasReplay)
    {
        var left = hasReplay ? RoomForTwo : RoomForOne;
        layout.TimelineSlider.Size = layout.TimelineSlider.Size with { X = layout.FooterContent.Size.X - left - RoomForPages };
        layout.TimelineSlider.At = new((left - RoomForPages) / 2, 0);
    }

    private static HudLayout MakeLayout(string name, float width)
    {
        var group = new CanvasGroup { Alpha = 0, TakesPointer = false };
        var title = new Text("BookTitle", TypeSize.ChildName) { Anchors = Anchors.Centre, Size = new(width * 0.6f, 70) };
        var header = new UiNode("HeaderContent", group) { Anchors = Anchors.Top, At = new(0, -8), Size = new(width * 0.66f, 76), Children = { title } };
        header.Add(new Plate { Radius = Plate.Pill, Fill = Palette.Cream.WithAlpha(0.9f) });

        var playPause = new RoundButton("PlayPause", Icon.Pause) { Tone = Tone.Sky, Anchors = Anchors.Left, At = new(24, 0) };
        var replay = new RoundButton("Replay", Icon.Replay) { Anchors = Anchors.Left, At = new(160, 0) };
        var slider = new SliderBar("TimelineSlider") { Anchors = Anchors.Centre };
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
        var layout = new HudLayout(root, footer, group, header, title, slider, playPause, replay, total, at);
        FitSlider(layout, hasReplay: false);
        return layout;
    }
}
