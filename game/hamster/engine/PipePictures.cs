using App.Hamster.Scripts.Core;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Hamster.Engine;

/// <summary>
/// Draws the pipes: a coloured wall, and glass in front, behind which the hamster can be seen. One cell is a hundred
/// pixels wide.
/// </summary>
internal static class PipePictures
{
    public const float Cell = 100;

    private const float Wall = 68;
    private const float Inside = 52;

    private static readonly Dictionary<string, (Colour Face, Colour Lip)> Paints = new()
    {
        ["sky"] = (Palette.Sky, Palette.SkyLip),
        ["coral"] = (Palette.Coral, Palette.CoralLip),
        ["sun"] = (Palette.Sun, Palette.SunLip),
        ["brand"] = (Palette.Brand, Palette.BrandLip),
        ["go"] = (Palette.Go, Palette.GoLip),
        ["pink"] = (Colour.Hex("#FF8CBB"), Colour.Hex("#DB6497")),
    };

    /// <summary>Pipes end at the edge of their cell, where the next one begins.</summary>
    private static Outline Whole => Outline.Box(new(0, 0, Cell, Cell));

    public static Sprite DrawBack(Connections sides, string color) => Sprite.Draw(Cell, Cell, pen =>
    {
        var (face, lip) = Paints.GetValueOrDefault(color, Paints["sky"]);
        using var _ = pen.Inside(Whole);
        foreach (var way in WaysOf(sides))
        {
            pen.Stroke(way, lip, Wall);
        }

        foreach (var way in WaysOf(sides))
        {
            pen.Stroke(way, face, Wall - 9);
        }

        foreach (var way in WaysOf(sides))
        {
            pen.Stroke(way, Colour.Mix(face, Palette.Paper, 0.72f), Inside);
        }
    });

    /// <summary>A light reflection over whatever is in the pipe.</summary>
    public static Sprite DrawGlass(Connections sides) => Sprite.Draw(Cell, Cell, pen =>
    {
        using var inside = pen.Inside(Whole);
        foreach (var way in WaysOf(sides))
        {
            pen.Stroke(way, Palette.Paper.WithAlpha(0.18f), Inside);
        }

        using var moved = pen.Moved(new(-9, -11));
        foreach (var way in WaysOf(sides))
        {
            pen.Stroke(way, Palette.Paper.WithAlpha(0.55f), 7);
        }
    });

    /// <summary>From edge to edge: two open sides are joined by a line or a quarter of a circle, four by a cross.</summary>
    private static IEnumerable<Outline> WaysOf(Connections sides)
    {
        var (north, south, west, east) = (sides.HasFlag(Connections.N), sides.HasFlag(Connections.S), sides.HasFlag(Connections.W), sides.HasFlag(Connections.E));
        if (west && east)
        {
            yield return Outline.Path("M0 50H100");
        }

        if (north && south)
        {
            yield return Outline.Path("M50 0V100");
        }

        if (west == east || north == south)
        {
            yield break;
        }

        yield return Outline.Path($"M{(west ? 0 : 100)} 50Q50 50 50 {(north ? 0 : 100)}");
    }
}
