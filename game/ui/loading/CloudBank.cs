using Zerin.Engine;

namespace App.UI.Loading;

/// <summary>Half a sky of clouds, for curtains that close in the middle of the screen.</summary>
public static class CloudBank
{
    public const float Width = 1500;

    /// <summary>That long a curtain takes to part and to close.</summary>
    public const float SlideSeconds = 0.7f;

    /// <summary>How far its round edge stands out.</summary>
    internal const float Reach = 260;

    private const float Height = 1700;
    private const int Rows = 9;
    private const int Layers = 10;
    private const int Puffs = 7;

    private static readonly Colour Shade = Colour.Hex("#DDF0FB");
    private static readonly Colour Half = Colour.Hex("#EEF8FE");

    /// <param name="side">1 is round on its right.</param>
    public static Sprite Draw(int side) => Sprite.Draw(Width, Height, pen =>
    {
        var edge = side > 0 ? Width - 60 : 60;
        foreach (var (reach, colour) in ((float, Colour)[])[(90, Shade), (46, Half), (0, Colour.White)])
        {
            pen.Fill(Outline.Box(new(side > 0 ? 0 : edge - reach, 0, Width - 60 + reach, Height)), colour);
            for (var row = 0; row < Rows; row++)
            {
                pen.Fill(Outline.Circle(new(edge + (side * reach), (row + 0.5f) * Height / Rows), SizeOf(row)), colour);
            }
        }

        // Closed, it is a sky full of clouds and no white screen: each layer lies before the one above it.
        for (var layer = 0; layer < Layers; layer++)
        {
            for (var i = 0; i < Puffs; i++)
            {
                var (x, y) = (edge - (side * (i + 0.9f + (layer % 2 * 0.5f)) * Width / Puffs), (layer + 0.5f) * Height / Layers);
                var size = SizeOf((3 * layer) + i);
                pen.Fill(Outline.Circle(new(x, y), size), Ink.Down(y - size, y + (size * 0.5f), Colour.White, Colour.White, Half, Shade));
            }
        }
    });

    private static float SizeOf(int number) => 130 + (34 * MathF.Sin(number * 2.4f));
}
