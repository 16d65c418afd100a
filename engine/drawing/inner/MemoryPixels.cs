using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
using System.Runtime.Intrinsics.X86;
using SkiaSharp;

namespace Zerin.Engine;

/// <summary>The pixels of a picture in plain memory, whose colours are multiplied with their alpha.</summary>
internal readonly unsafe struct MemoryPixels(SKPixmap pixels)
{
    // Places on a picture are whole numbers, and so many of them make a pixel.
    private const int Pixel = 1 << 16;

    // Beyond that sums would overflow: on a picture that is nearly flat, places lie endlessly far apart.
    private const long Farthest = 1L << 40;

    private const int RowsAhead = 2;
    private const int PixelsALine = 16;

    private readonly uint* _first = (uint*)pixels.GetPixels();
    private readonly int _width = pixels.Width;
    private readonly int _height = pixels.Height;
    private readonly int _stride = pixels.RowBytes / sizeof(uint);

    /// <summary>
    /// Lays a part of this picture over another one. What stands between two pixels is mixed from both, so the part has
    /// to have an edge that is transparent or goes on a little beyond it.
    /// </summary>
    /// <param name="clip">The pixels of the target that may change.</param>
    /// <param name="place">Turns its pixels, from its upper left corner, into those of the target.</param>
    /// <param name="tint">Multiplied with its colours.</param>
    public void DrawOn(MemoryPixels target, SKRectI clip, SKRect part, in Matrix3x2 place, SKColor tint)
    {
        if (!Matrix3x2.Invert(place, out var back))
        {
            return;
        }

        var around = new Rect(0, 0, part.Width, part.Height).Through(place);
        var top = Math.Max(clip.Top, (int)MathF.Floor(around.Bottom));
        var bottom = Math.Min(clip.Bottom, (int)MathF.Ceiling(around.Top));
        var (stepX, stepY) = (ToPlace(back.M11), ToPlace(back.M12));
        var shares = PixelMix.SharesOf((uint)SKPMColor.PreMultiply(tint));
        for (var row = top; row < bottom; row++)
        {
            // From the middle of the row's first pixel to the middle of a pixel here.
            var start = Vector2.Transform(new(0.5f, row + 0.5f), back) + new Vector2(part.Left - 0.5f, part.Top - 0.5f);
            var (x, y) = (ToPlace(start.X), ToPlace(start.Y));
            var (left, right) = (clip.Left, clip.Right);
            Narrow(ref left, ref right, x, stepX, part.Left, part.Right, _width);
            Narrow(ref left, ref right, y, stepY, part.Top, part.Bottom, _height);
            if (left < right)
            {
                Expect(Find((int)(x + (left * stepX)), (int)(y + (left * stepY))) + (RowsAhead * _stride), right - left);
                Expect(target._first + ((row + RowsAhead) * target._stride) + left, right - left);
                DrawRow(
                    target._first + (row * target._stride) + left, right - left,
                    (int)(x + (left * stepX)), (int)(y + (left * stepY)), (int)stepX, (int)stepY, shares);
            }
        }
    }

    /// <summary>Lays whole pixels over another picture.</summary>
    /// <param name="clip">The pixels of the target that may change.</param>
    /// <param name="x">Where its upper left corner comes to lie.</param>
    /// <param name="y">The same downwards.</param>
    /// <param name="tint">Multiplied with its colours.</param>
    public void CopyOn(MemoryPixels target, SKRectI clip, SKRect part, int x, int y, SKColor tint)
    {
        var (isPlain, shares) = (tint == SKColors.White, PixelMix.SharesOf((uint)SKPMColor.PreMultiply(tint)));
        var (left, right) = (Math.Max(clip.Left, x), Math.Min(clip.Right, x + (int)part.Width));
        var (top, bottom) = (Math.Max(clip.Top, y), Math.Min(clip.Bottom, y + (int)part.Height));
        for (var row = top; row < bottom; row++)
        {
            var from = _first + (((int)part.Top + row - y) * _stride) + (int)part.Left - x;
            var to = target._first + (row * target._stride);
            Expect(from + left + (RowsAhead * _stride), right - left);
            Expect(to + left + (RowsAhead * target._stride), right - left);
            var column = left;
            for (; column <= right - Vector256<uint>.Count; column += Vector256<uint>.Count)
            {
                if (isPlain)
                {
                    PixelMix.LayOver(Vector256.Load(from + column), to + column);
                }
                else
                {
                    PixelMix.LayOver(Vector256.Load(from + column), shares, to + column);
                }
            }

            for (; column < right; column++)
            {
                var rest = Vector256.CreateScalar(to[column]);
                PixelMix.LayOver(Vector256.CreateScalar(from[column]), shares, (uint*)&rest);
                to[column] = rest[0];
            }
        }
    }

    /// <summary>Copies an area to the same place.</summary>
    public void CopyTo(MemoryPixels target, SKRectI area)
    {
        for (var row = area.Top; row < area.Bottom; row++)
        {
            Expect(_first + ((row + RowsAhead) * _stride) + area.Left, area.Width);
            Expect(target._first + ((row + RowsAhead) * target._stride) + area.Left, area.Width);
            Row(row, area.Left, area.Right).CopyTo(target.Row(row, area.Left, area.Right));
        }
    }

    public void Fill(SKRectI area, uint colour)
    {
        for (var row = area.Top; row < area.Bottom; row++)
        {
            Row(row, area.Left, area.Right).Fill(colour);
        }
    }

    /// <summary>Some pixels of a row.</summary>
    public Span<uint> Row(int row, int left, int right) => new(_first + (row * _stride) + left, right - left);

    /// <summary>
    /// Has pixels come nearer that will soon be needed. The processor guesses which follow in a row, but not that the next row
    /// comes, and would wait for it longer than it draws.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static void Expect(uint* first, int count)
    {
        for (var i = 0; i < count && Sse.IsSupported; i += PixelsALine)
        {
            Sse.Prefetch0(first + i);
        }
    }

    private static long ToPlace(float pixels) => (long)Math.Clamp(MathF.Round(pixels * Pixel), -Farthest, Farthest);

    /// <summary>Leaves those pixels of a row whose places lie within the part, and between two pixels of the picture.</summary>
    private static void Narrow(ref int left, ref int right, long start, long step, float from, float to, int size)
    {
        var least = Math.Max(ToPlace(from - 0.5f), 0);
        var most = Math.Min(ToPlace(to - 0.5f), (size - 1L) * Pixel) - 1;
        if (step < 0)
        {
            (start, step, least, most) = (-start, -step, -most, -least);
        }

        if (step > 0)
        {
            left = (int)Math.Clamp(-FloorDivide(start - least, step), left, right);
            right = (int)Math.Clamp(FloorDivide(most - start, step) + 1, left, right);
        }
        else if (start < least || start > most)
        {
            right = left;
        }
    }

    private static long FloorDivide(long a, long b) => a >= 0 ? a / b : -((b - 1 - a) / b);

    private void DrawRow(uint* target, int count, int x, int y, int stepX, int stepY, Vector256<ushort> tint)
    {
        var next = Vector128.Create(0, 1, 2, 3);
        var (nextX, nextY) = (next * stepX, next * stepY);
        var areSideBySide = stepX == Pixel && stepY == 0;
        var isNearlyStraight = Math.Abs(stepY) < Pixel / Vector256<int>.Count;
        var mix = new PixelMix(Vector128.Create(x), Vector128.Create(y));
        while (count >= Vector128<int>.Count)
        {
            if (isNearlyStraight && count >= Vector256<int>.Count && FindFlat(x, y, stepX, stepY, out var colour))
            {
                PixelMix.LayOver(Vector256.Create(colour), tint, target);
                target += Vector256<int>.Count;
                count -= Vector256<int>.Count;
                (x, y) = (x + (stepX * Vector256<int>.Count), y + (stepY * Vector256<int>.Count));
                continue;
            }

            if (areSideBySide)
            {
                var first = Find(x, y);
                mix.LayOver(PairsFrom(first), PairsFrom(first + _stride), tint, target);
            }
            else
            {
                var (xs, ys) = (Vector128.Create(x) + nextX, Vector128.Create(y) + nextY);
                var ownMix = new PixelMix(xs, ys);
                if (AreInRow(x, y, stepX, stepY))
                {
                    var first = Find(x, y);
                    ownMix.LayOver(PairsFrom(first), PairsFrom(first + _stride), tint, target);
                }
                else
                {
                    ownMix.LayOver(PairsAt(xs, ys, 0), PairsAt(xs, ys, _stride), tint, target);
                }
            }

            target += Vector128<int>.Count;
            count -= Vector128<int>.Count;
            (x, y) = (x + (stepX * Vector128<int>.Count), y + (stepY * Vector128<int>.Count));
        }

        if (count > 0)
        {
            // The last one stands in for those that are missing.
            next = Vector128.Min(next, Vector128.Create(count - 1));
            var (xs, ys) = (Vector128.Create(x) + (next * stepX), Vector128.Create(y) + (next * stepY));
            var rest = stackalloc uint[Vector128<int>.Count];
            Unsafe.CopyBlock(rest, target, (uint)count * sizeof(uint));
            new PixelMix(xs, ys).LayOver(PairsAt(xs, ys, 0), PairsAt(xs, ys, _stride), tint, rest);
            Unsafe.CopyBlock(target, rest, (uint)count * sizeof(uint));
        }
    }

    /// <summary>Drawings are mostly flat: around eight places in a row there is often one colour alone, and nothing to be mixed.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private bool FindFlat(int x, int y, int stepX, int stepY, out uint colour)
    {
        var (lastX, lastY) = (x + (stepX * (Vector256<int>.Count - 1)), y + (stepY * (Vector256<int>.Count - 1)));
        var (top, rows) = (Math.Min(y, lastY) >> 16, (Math.Max(y, lastY) >> 16) - (Math.Min(y, lastY) >> 16));
        var wide = (lastX >> 16) + 2 - (x >> 16) - Vector256<uint>.Count;
        var first = _first + (top * _stride) + (x >> 16);
        colour = *first;
        if ((uint)wide > Vector256<uint>.Count || rows > 1 || colour != first[((rows + 1) * _stride) + wide + Vector256<uint>.Count - 1])
        {
            return false;
        }

        var all = Vector256.Create(colour);
        var others = (Vector256.Load(first) ^ all) | (Vector256.Load(first + wide) ^ all);
        first += _stride;
        others |= (Vector256.Load(first) ^ all) | (Vector256.Load(first + wide) ^ all);
        first += rows * _stride;
        others |= (Vector256.Load(first) ^ all) | (Vector256.Load(first + wide) ^ all);
        return others == Vector256<uint>.Zero;
    }

    /// <summary>Whether four places lie at four pixels side by side.</summary>
    private static bool AreInRow(int x, int y, int stepX, int stepY) =>
        (x + (3 * stepX)) >> 16 == (x >> 16) + 3 && (y + (3 * stepY)) >> 16 == y >> 16;

    private uint* Find(int x, int y) => _first + ((y >> 16) * _stride) + (x >> 16);

    /// <summary>Four pixels in a row, then the right neighbour of each.</summary>
    private static Vector256<uint> PairsFrom(uint* first) => Vector256.Create(Vector128.Load(first), Vector128.Load(first + 1));

    /// <summary>The pixels at four places, or so many behind them, then the right neighbour of each.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private Vector256<uint> PairsAt(Vector128<int> x, Vector128<int> y, int behind)
    {
        var places = ((y >> 16) * _stride) + (x >> 16);
        var first = _first + behind;
        var pairs = Vector256.Create(
            *(ulong*)(first + places[0]), *(ulong*)(first + places[1]), *(ulong*)(first + places[2]), *(ulong*)(first + places[3]));
        return Vector256.Shuffle(pairs.AsUInt32(), Vector256.Create(0u, 2, 4, 6, 1, 3, 5, 7));
    }
}
