using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Zerin.Engine;

/// <summary>
/// Four pixels at a time, whose places on a picture lie anywhere between its own pixels: each is mixed from the four
/// around its place, and takes the more of one, the nearer it is. Shares count from 0 to 256.
/// </summary>
internal readonly unsafe struct PixelMix
{
    private readonly Vector256<ushort> _leftAbove;
    private readonly Vector256<ushort> _rightAbove;
    private readonly Vector256<ushort> _leftBelow;
    private readonly Vector256<ushort> _rightBelow;

    /// <param name="x">Places from the left; the lower 16 bits count between two pixels.</param>
    /// <param name="y">The same from above.</param>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public PixelMix(Vector128<int> x, Vector128<int> y)
    {
        var (right, below) = ((x >> 8) & Vector128.Create(255), (y >> 8) & Vector128.Create(255));
        var both = ((right * below) + Vector128.Create(128)) >> 8;
        _leftAbove = Spread(Vector128.Create(256) - right - below + both);
        _rightAbove = Spread(right - both);
        _leftBelow = Spread(below - both);
        _rightBelow = Spread(both);
    }

    /// <summary>A tint, multiplied with its alpha, as shares for the colours of four pixels.</summary>
    public static Vector256<ushort> SharesOf(uint tint)
    {
        var colours = Widen(Vector128.Create(tint));
        return colours + (colours >>> 7);
    }

    /// <summary>Mixes the pixels and lays them over the target.</summary>
    /// <param name="above">For each the left one above, then for each the right one.</param>
    /// <param name="below">The same for those below.</param>
    /// <param name="tint">What <see cref="SharesOf"/> gives.</param>
    /// <param name="target">The first of four pixels in a row.</param>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public void LayOver(Vector256<uint> above, Vector256<uint> below, Vector256<ushort> tint, uint* target)
    {
        if ((above | below) == Vector256<uint>.Zero)
        {
            return; // Much of a turned picture is empty.
        }

        var colours = Round(
            (Widen(above.GetLower()) * _leftAbove) + (Widen(above.GetUpper()) * _rightAbove) +
            (Widen(below.GetLower()) * _leftBelow) + (Widen(below.GetUpper()) * _rightBelow));
        LayOver(Round(colours * tint), target);
    }

    /// <summary>Lays eight pixels over others.</summary>
    /// <param name="tint">What <see cref="SharesOf"/> gives.</param>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static void LayOver(Vector256<uint> pixels, Vector256<ushort> tint, uint* target)
    {
        if (pixels != Vector256<uint>.Zero)
        {
            var (some, others) = (Round(Widen(pixels.GetLower()) * tint), Round(Widen(pixels.GetUpper()) * tint));
            LayOver(Vector256.Narrow(some, others).AsUInt32(), target);
        }
    }

    /// <summary>Lays eight pixels over others, just as they are.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static void LayOver(Vector256<uint> pixels, uint* target)
    {
        var alpha = pixels & Vector256.Create(0xFF000000);
        if (alpha == Vector256.Create(0xFF000000))
        {
            pixels.Store(target);
        }
        else if (alpha != Vector256<uint>.Zero)
        {
            LayOver(Widen(pixels.GetLower()), target);
            LayOver(Widen(pixels.GetUpper()), target + Vector128<uint>.Count);
        }
    }

    /// <summary>Lays four pixels over others.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static void LayOver(Vector256<ushort> colours, uint* target)
    {
        var alpha = AlphaOf(colours);
        colours += Round(Widen(Vector128.Load(target)) * (Vector256.Create((ushort)256) - alpha - (alpha >>> 7)));
        Vector128.Narrow(colours.GetLower(), colours.GetUpper()).AsUInt32().Store(target);
    }

    /// <summary>That of each pixel for all of its colours.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector256<ushort> AlphaOf(Vector256<ushort> colours) =>
        Vector256.Shuffle(colours, Vector256.Create((ushort)3, 3, 3, 3, 7, 7, 7, 7, 11, 11, 11, 11, 15, 15, 15, 15));

    /// <summary>Back from 256 times as much.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector256<ushort> Round(Vector256<ushort> colours) => (colours + Vector256.Create((ushort)128)) >>> 8;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector256<ushort> Widen(Vector128<uint> pixels) => Vector256.WidenLower(pixels.AsByte().ToVector256Unsafe());

    /// <summary>One share for each of four pixels becomes one for each of their colours.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector256<ushort> Spread(Vector128<int> shares) => Vector256.Shuffle(
        Vector256.Create(shares, shares).AsUInt16(),
        Vector256.Create((ushort)0, 0, 0, 0, 2, 2, 2, 2, 12, 12, 12, 12, 14, 14, 14, 14));
}
