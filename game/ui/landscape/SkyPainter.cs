using System.Numerics;
using Zerin.Engine;

namespace App.UI.Landscape;

/// <summary>Draws what never moves behind everything: the colours of the sky with its sun, or the light in the sea.</summary>
internal static class SkyPainter
{
    public const float SunSize = 156;

    private const float Bottom = 800;
    private const float HazeTop = 420;
    private const float HazeBottom = 750;

    private static readonly Colour SunColour = Colour.Hex("#FFF9E3");
    private static readonly (float X, float Width)[] Rays = [(120, 90), (470, 60), (800, 130), (1090, 70), (1480, 120), (1760, 60), (2130, 100), (2420, 70)];

    /// <param name="theme">The world.</param>
    /// <param name="width">In pixels.</param>
    /// <param name="sun">The middle of its light; the sun itself is a thing of its own.</param>
    public static Sprite Draw(WorldTheme theme, float width, Vector2 sun) => Sprite.Draw(width, Bottom, pen =>
    {
        using var _ = pen.Inside(Outline.Box(new(0, 0, width, Bottom)));
        pen.Fill(Outline.Box(new(0, 0, width, Bottom)), Ink.Down(0, 720, [.. theme.Sky]));
        if (theme.Swims)
        {
            DrawRays(pen);
        }
        else
        {
            pen.Fill(Outline.Circle(sun, 250), Ink.Round(sun, 250, Colour.White.WithAlpha(0.65f), Colour.Clear));
        }
    });

    public static Sprite DrawSun() => Sprite.Draw(SunSize, SunSize, static pen => pen.Fill(Outline.Circle(new(SunSize / 2), SunSize / 2), SunColour));

    /// <summary>Lies over the horizon, so that it fades towards the hills.</summary>
    public static Ink Haze(WorldTheme theme) => Ink.Down(HazeTop, HazeBottom, theme.Haze.WithAlpha(0), theme.Haze.WithAlpha(0.75f));

    private static void DrawRays(Pen pen)
    {
        foreach (var (x, width) in Rays)
        {
            using var soft = pen.Layer(blur: 14);
            pen.Fill(
                Outline.Path(FormattableString.Invariant($"M{x} -20H{x + width}L{x + width - 40} 760H{x - 260}Z")),
                Ink.Down(0, 640, Colour.White.WithAlpha(0.26f), Colour.Clear));
        }
    }
}
