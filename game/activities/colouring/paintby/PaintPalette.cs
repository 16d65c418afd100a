using Zerin.Engine;

namespace App.PaintBy.Scripts;

/// <summary>The paints in two columns. When there are more than fit, the next ones look out below and can be pulled up.</summary>
internal sealed class PaintPalette : UiNode
{
    public const float PotsWidth = (2 * ColorButton.Width) + Gap;

    /// <summary>Around the pots, as the chosen one is larger.</summary>
    public const float Margin = 24;

    private const float Gap = 10;

    private readonly UiNode _paints;

    /// <param name="height">From the upper edge of the screen.</param>
    /// <param name="top">Free above the first pots.</param>
    public PaintPalette(float height, float top) : base("Palette")
    {
        Size = new(PotsWidth + (2 * Margin), height);
        var grid = new Grid { CellSize = new(ColorButton.Width, ColorButton.Height), Spacing = new(Gap), Columns = 2, FitsHeight = true, Padding = new(Margin, top, Margin, Margin) };
        _paints = new UiNode("Paints", grid) { Anchors = Anchors.TopEdge, Pivot = new(0.5f, 1) };
        Add(new ScrollView { Content = _paints });
        Children.Add(new UiNode("View", new Clip()) { Anchors = Anchors.Fill, Children = { _paints } });
    }

    /// <summary>The first one is chosen.</summary>
    public void Fill(IReadOnlyList<LpPaintBy.Color> colors, PaintByModel model)
    {
        foreach (var (key, color) in colors.Index())
        {
            var button = new ColorButton(key, color, model);
            _paints.Children.Add(button);
            if (key == 0)
            {
                model.SetActiveColor(key, button.Color);
            }
        }
    }
}
