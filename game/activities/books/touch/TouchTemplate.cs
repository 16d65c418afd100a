using App.UI.Kit;
using Zerin.Engine;

namespace App.Activities.Books.Touch;

/// <summary>What takes the taps on the book, and leaves those on the controls to them.</summary>
public static class TouchTemplate
{
    public const string Area = "Area";

    // The sizes below are those of a screen 576 or 960 high.
    private const float LandscapeScale = Screen.DefaultHeight / 576;
    private const float PortraitScale = Screen.DefaultHeight / 960;

    public static UiNode Build() => new("InputManager", new Canvas { SortingLayer = Layers.Default, Order = 200 })
    {
        Children = { new UiNode(Area, new Image()) { Anchors = Anchors.Fill } },
    };

    public static void FitArea(Node? touchInput, bool isPortrait, bool isHudUp)
    {
        var (bottom, top) = (isPortrait, isHudUp) switch
        {
            (true, true) => (200 * PortraitScale, 100 * PortraitScale),
            (true, false) => (0, 80 * PortraitScale),
            (false, true) => (100 * LandscapeScale, 40 * LandscapeScale),
            (false, false) => (0, 0),
        };
        (touchInput?.Find(Area) as UiNode)?.Inset(0, top, 0, bottom);
    }
}
