using App.PaintBy.Scripts;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Activities.Colouring.PaintBy;

/// <summary>The picture, and on its right the paints with the way on below them.</summary>
internal static class PaintByScene
{
    private const float Edge = 36;
    private const float PaletteWidth = PaintPalette.PotsWidth;

    public static IEnumerable<Node> Build()
    {
        var model = new PaintByModel(new PaintByData());
        var area = new UiNode("PaintingArea").Inset(Edge + RoundButton.TopBarSize + (2 * Edge), 2 * Edge, PaletteWidth + (3 * Edge), 2 * Edge);
        var submit = new RoundButton("Submit", Icon.Check, RoundButton.MainSize) { Tone = Tone.Go };
        var palette = new PaintPalette(height: Screen.Height - (1.5f * Edge) - RoundButton.MainSize, top: Edge) { Anchors = Anchors.TopRight, At = new(PaintPalette.Margin - Edge, 0) };
        var easel = new Easel();
        var tip = new BrushPicture();
        var brush = new PaintBrush { Model = model, Renderer = tip };
        var layout = new PiecesLayout { Model = model, Easel = easel, Area = area };
        var controls = new CanvasGroup();
        return
        [
            new Node("Camera", new Camera()),
            new Node("Ground", new StudioGround { Size = Screen.Size, SortingLayer = Layers.Background }),
            new Node("PaintByImages", layout) { Children = { new Node("Easel", easel) { LocalPosition = new(0, 0, 1) } } },
            new Node("Brush", brush) { Children = { tip.Hold() } },
            new UiNode("Controls", new Canvas { Order = 10 }, controls)
            {
                Children =
                {
                    area,
                    palette,
                    new UiNode("End") { Anchors = Anchors.BottomRight, At = new(-Edge - ((PaletteWidth - RoundButton.MainSize) / 2), Edge), Size = submit.Size, Children = { submit } },
                },
            },
            new Node("Game", new PaintByGame { Model = model, Layout = layout, Brush = brush, Palette = palette, Submit = submit, Controls = controls }),
        ];
    }
}
