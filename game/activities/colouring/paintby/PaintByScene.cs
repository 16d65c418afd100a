using App.Colouring;
using App.UI.Kit;
using Zerin.Engine;

namespace App.PaintBy.Scripts;

/// <summary>The picture, and on its right the paints with the way on below them.</summary>
internal static class PaintByScene
{
    private const float Edge = 36;
    private const float PotGap = 10;
    private const float PaletteWidth = (2 * ColorButton.Width) + PotGap;

    public static IEnumerable<Node> Build()
    {
        var model = new PaintByModel(new PaintByData());
        var area = new UiNode("PaintingArea").Inset(Edge + RoundButton.TopBarSize + (2 * Edge), 2 * Edge, PaletteWidth + (3 * Edge), 2 * Edge);
        var submit = new RoundButton("Submit", Icon.Check, RoundButton.MainSize) { Tone = Tone.Go };
        var paints = new UiNode("Palette", new Grid { CellSize = new(ColorButton.Width, ColorButton.Height), Spacing = new(PotGap), Columns = 2, FitsHeight = true })
        {
            Anchors = Anchors.TopRight,
            At = new(-Edge, -Edge),
            Size = new(PaletteWidth, 0),
        };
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
                    paints,
                    new UiNode("End") { Anchors = Anchors.BottomRight, At = new(-Edge - ((PaletteWidth - RoundButton.MainSize) / 2), Edge), Size = submit.Size, Children = { submit } },
                },
            },
            new Node("Game", new PaintByGame { Model = model, Layout = layout, Brush = brush, Paints = paints, Submit = submit, Controls = controls }),
        ];
    }
}
