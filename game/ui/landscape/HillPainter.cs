using System.Numerics;
using Zerin.Engine;

namespace App.UI.Landscape;

/// <summary>Draws rows of hills, each as one long picture.</summary>
internal static class HillPainter
{
    private const float Step = 16;
    private const float Edge = 40;
    private const float LightLine = 8;

    /// <summary>The land below a ridge, down to a height. Its pivot is the upper left corner of the screen.</summary>
    public static Sprite Draw(Ridge ridge, float width, float bottom, Colour top, Colour foot, Action<Pen>? add = null)
    {
        var upper = MathF.Floor(ridge.Highest) - LightLine;
        return Sprite.Draw(
            width,
            bottom - upper,
            pen =>
            {
                using var _ = pen.Moved(new(0, -upper));
                Fill(pen, ridge, width, bottom, Ink.Down(ridge.Middle - ridge.Swing, bottom, top, foot), Colour.Mix(top, Colour.White, 0.38f));
                add?.Invoke(pen);
            },
            new(0, 1 + (upper / (bottom - upper))));
    }

    /// <summary>Hills without a light line, for the horizon.</summary>
    public static void Fill(Pen pen, Ridge ridge, float width, float bottom, Ink ink, Colour? light = null)
    {
        var points = new List<Vector2> { new(-Edge, bottom + Edge) };
        for (var x = -Edge; x <= width + Edge; x += Step)
        {
            points.Add(new(x, ridge.At(x)));
        }

        points.Add(new(width + Edge, bottom + Edge));
        var land = Outline.Line([.. points], closed: true);
        using var inside = pen.Inside(Outline.Box(new(0, 0, width, bottom)));
        pen.Fill(land, ink);
        if (light is { } colour)
        {
            using var clip = pen.Inside(land);
            using var lower = pen.Moved(new(0, LightLine * 0.4f));
            pen.Stroke(land, colour, LightLine);
        }
    }
}
