using System.Numerics;
using Zerin.Engine;

namespace App.UI.Loading;

/// <summary>A sky of clouds, and its halves, for curtains that close in the middle of the screen.</summary>
public static class CloudBank
{
    public const float Width = 1500;

    /// <summary>That long a curtain takes to part and to close.</summary>
    public const float SlideSeconds = 0.7f;

    /// <summary>How far its round edge stands out.</summary>
    internal const float Reach = 180;

    private const float Height = 1700;
    private const float RowHeight = 170;
    private const float Step = 214;

    // Its edges are soft.
    private const float Margin = 8;

    private static readonly Colour Shade = Colour.Hex("#DDF0FB");
    private static readonly Colour Half = Colour.Hex("#EEF8FE");

    /// <summary>
    /// As much of it as the screen shows, for what comes and goes as a whole: half transparent, the puffs that the banks have
    /// in common would be seen twice. The first one is made while the game starts, so every pixel counts.
    /// </summary>
    public static Sprite DrawSky()
    {
        var size = new Vector2(Screen.Width, Screen.Height) + new Vector2(Margin);
        return Sprite.Draw(size.X, size.Y, pen =>
        {
            using var _ = pen.Moved((size - new Vector2(2 * Width, Height)) / 2);
            FillSky(pen, Width);
        });
    }

    /// <summary>Both banks are cut out of one sky, round its puffs, and have those in the middle in common: closed, nothing shows where they meet.</summary>
    /// <param name="side">1 is round on its right.</param>
    public static Sprite Draw(int side) => Sprite.Draw(Width, Height, pen =>
    {
        var middle = side > 0 ? Width : 0;
        var bank = Outline.Box(new(side > 0 ? 0 : Step, 0, Width - Step, Height));
        foreach (var (at, size) in Puffs(middle, 2).Where(puff => (puff.At.X - middle) * side <= 0))
        {
            bank = bank.Joined(Outline.Circle(at, size));
        }

        // In one go, or the edge would mix what lies below each other.
        using (pen.Inside(bank))
        using (pen.Layer())
        {
            FillSky(pen, middle);
        }
    });

    private static void FillSky(Pen pen, float middle)
    {
        foreach (var (at, size) in Puffs(middle, (int)(Width / Step) + 1))
        {
            pen.Fill(Outline.Circle(at, size), Ink.Down(at.Y - size, at.Y + (size * 0.3f), Colour.White, Colour.White, Half, Shade));
        }
    }

    /// <summary>Each row lies before the one above it. They are large enough to leave no hole.</summary>
    private static IEnumerable<(Vector2 At, float Size)> Puffs(float middle, int toEachSide) =>
        from row in Enumerable.Range(0, (int)(Height / RowHeight))
        from i in Enumerable.Range(-toEachSide, (2 * toEachSide) + 1)
        select (new Vector2(middle + ((i + (row % 2 * 0.5f)) * Step), (row + 0.5f) * RowHeight), 150 + (28 * MathF.Sin(((3 * row) + i) * 2.4f)));
}
