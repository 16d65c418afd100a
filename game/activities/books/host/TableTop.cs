using System.Numerics;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Activities.Books.Host;

/// <summary>The table on which the book lies.</summary>
public sealed class TableTop : Drawing
{
    private const float PlankHeight = 216;

    private static readonly Colour Wood = Colour.Hex("#F2CFA0");
    private static readonly Colour DarkWood = Colour.Hex("#E8BF8A");
    private static readonly Colour Grain = Colour.Hex("#D9AC74");

    public TableTop() => SortingLayer = Layers.Background;

    protected override void Draw(Pen pen, Vector2 size)
    {
        for (var i = 0; i * PlankHeight < size.Y; i++)
        {
            var top = i * PlankHeight;
            pen.Fill(Outline.Box(new(0, top, size.X, PlankHeight)), Ink.Down(top, top + PlankHeight, i % 2 == 0 ? Wood : DarkWood, i % 2 == 0 ? DarkWood : Wood));
            pen.Fill(Outline.Box(new(0, top, size.X, 4)), Grain.WithAlpha(0.7f));
            for (var line = 0; line < 3; line++)
            {
                // No two planks have the same grain.
                var (y, x) = (top + 46 + (line * 58), ((i * 577) + (line * 761)) % size.X);
                pen.Stroke(Outline.Line([new(x - 260, y), new(x - 80, y + 7), new(x + 90, y - 5), new(x + 280, y + 2)], smooth: true), Grain.WithAlpha(0.35f), 4);
            }
        }

        pen.Fill(Outline.Box(new(0, 0, size.X, size.Y)), Ink.Round(new(size.X * 0.4f, size.Y * 0.3f), size.X * 0.8f, Palette.Paper.WithAlpha(0.28f), Palette.Paper.WithAlpha(0), Palette.Ink.WithAlpha(0.12f)));
    }
}
