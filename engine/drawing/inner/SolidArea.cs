using System.Runtime.InteropServices;
using SkiaSharp;

namespace Zerin.Engine;

/// <summary>
/// The part of a large sprite that hides everything behind it, in its own pixels from the upper left corner. It is as
/// wide as the sprite: of a hill the ground below its lowest slope.
/// </summary>
internal sealed record SolidArea(float Left, float Top, float Right, float Bottom)
{
    // Edges are half transparent where a drawing doesn't end on a whole pixel.
    private const int Margin = 3;
    private const int LeastRows = 32;
    private const uint FullAlpha = 0xFF000000;

    /// <summary>Looks through the rows from below. Null when there is hardly anything solid.</summary>
    public static SolidArea? Find(Proof proof, SKSize scale)
    {
        var pixels = MemoryMarshal.Cast<byte, uint>(proof.Pixels.GetPixelSpan());
        var (width, height) = (proof.Pixels.Width, proof.Pixels.Height);
        var bottom = height - Margin;
        var top = proof.IsOpaque ? Margin : bottom;
        while (top > Margin && IsSolid(pixels.Slice(((top - 1) * width) + Margin, width - (2 * Margin))))
        {
            top--;
        }

        return bottom - top < LeastRows ? null : new(
            proof.Corner.X + (Margin / scale.Width), proof.Corner.Y + (top / scale.Height),
            proof.Corner.X + ((width - Margin) / scale.Width), proof.Corner.Y + (bottom / scale.Height));
    }

    /// <summary>Whether nothing within the edge lets anything through: a sky, or the ground of a screen.</summary>
    public static bool IsAllSolid(SKBitmap picture, int edge)
    {
        var pixels = MemoryMarshal.Cast<byte, uint>(picture.GetPixelSpan());
        for (var y = edge; y < picture.Height - edge; y++)
        {
            if (!IsSolid(pixels.Slice((y * picture.Width) + edge, picture.Width - (2 * edge))))
            {
                return false;
            }
        }

        return true;
    }

    private static bool IsSolid(ReadOnlySpan<uint> row)
    {
        var all = FullAlpha;
        foreach (var pixel in row)
        {
            all &= pixel;
        }

        return all == FullAlpha;
    }
}
