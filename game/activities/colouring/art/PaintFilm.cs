using System.Numerics;
using System.Runtime.InteropServices;
using Zerin.Engine;

namespace App.Activities.Colouring.Art;

/// <summary>
/// What is seen: the lines over the paint, as one picture. The tools paint whole pixels, so that a filled area can be filled
/// again; here the colours get soft edges, and run on below the lines, so that no white shines through beside them.
/// </summary>
internal sealed class PaintFilm
{
    // As far as a line is soft.
    private const int Underlap = 4;
    private const int Nowhere = -1;

    private readonly int _width;
    private readonly int _height;
    private readonly Pixel[] _lines;
    private readonly Pixel[] _paint;
    private readonly Pixel[] _shown;

    // The pixel whose paint each one shows: its own, or below a line that of the nearest free one.
    private readonly int[] _sources;

    /// <param name="width">Of the picture, in pixels.</param>
    /// <param name="height">The same upwards.</param>
    /// <param name="lines">The picture as it was drawn.</param>
    /// <param name="paint">The live pixels of the tools.</param>
    /// <param name="isLine">Where paint keeps off.</param>
    public PaintFilm(int width, int height, Pixel[] lines, Pixel[] paint, Predicate<int> isLine)
    {
        (_width, _height, _lines, _paint) = (width, height, lines, paint);
        _shown = new Pixel[paint.Length];
        _sources = FindSources(isLine);
        Texture = Texture.Blank(width, height);
    }

    public Texture Texture { get; }

    public void ShowAll() => Show(0, 0, _width - 1, _height - 1);

    /// <summary>Brings a changed part of the picture, edges included, onto the screen.</summary>
    public void Show(int left, int bottom, int right, int top)
    {
        // Paint is seen a little beyond where it lies.
        (left, right) = (Math.Max(0, left - Underlap), Math.Min(_width - 1, right + Underlap));
        (bottom, top) = (Math.Max(0, bottom - Underlap), Math.Min(_height - 1, top + Underlap));
        for (var y = bottom; y <= top; y++)
        {
            for (var at = (y * _width) + left; at <= (y * _width) + right; at++)
            {
                _shown[at] = LayOver(_lines[at], PaintAt(at, at - (y * _width), y));
            }
        }

        Texture.WritePixels(MemoryMarshal.AsBytes(_shown.AsSpan()), new Rect(left, bottom, right - left + 1, top - bottom + 1));
    }

    private static Pixel LayOver(Pixel line, Pixel paint) =>
        line.A == 0 ? paint
        : paint.A == 0 || line.A == byte.MaxValue ? line
        : new(Mix(line.R, paint.R, line.A), Mix(line.G, paint.G, line.A), Mix(line.B, paint.B, line.A), byte.MaxValue);

    private static byte Mix(byte above, byte below, byte share) => (byte)(((above * share) + (below * (byte.MaxValue - share))) / byte.MaxValue);

    private Pixel PaintAt(int at, int x, int y)
    {
        var source = _sources[at];
        if (source == Nowhere)
        {
            return default;
        }

        var own = _paint[source];
        if (x == 0 || y == 0 || x == _width - 1 || y == _height - 1 ||
            (IsLike(own, at - 1) && IsLike(own, at + 1) && IsLike(own, at - _width) && IsLike(own, at + _width)))
        {
            return own;
        }

        var (sum, count) = (Vector3.Zero, 0);
        for (var row = at - _width; row <= at + _width; row += _width)
        {
            for (var near = row - 1; near <= row + 1; near++)
            {
                if (_sources[near] != Nowhere)
                {
                    sum += OnPaper(_paint[_sources[near]]);
                    count++;
                }
            }
        }

        var mean = sum / count; // The pixel itself is one of them.
        return new((byte)mean.X, (byte)mean.Y, (byte)mean.Z, byte.MaxValue);
    }

    private bool IsLike(Pixel own, int at) => _sources[at] is var source && (source == Nowhere || _paint[source] == own);

    private static Vector3 OnPaper(Pixel paint) => paint.A == 0 ? new(byte.MaxValue) : new(paint.R, paint.G, paint.B);

    private int[] FindSources(Predicate<int> isLine)
    {
        var sources = new int[_paint.Length];
        var edge = new List<int>();
        for (var at = 0; at < sources.Length; at++)
        {
            sources[at] = isLine(at) ? Nowhere : at;
        }

        for (var at = 0; at < sources.Length; at++)
        {
            if (sources[at] == Nowhere && Neighbours(at).Any(near => sources[near] == near))
            {
                edge.Add(at);
            }
        }

        for (var step = 0; step < Underlap; step++)
        {
            var found = edge.ConvertAll(at => (at, Source: Neighbours(at).Select(near => sources[near]).First(static source => source != Nowhere)));
            found.ForEach(pixel => sources[pixel.at] = pixel.Source);
            edge = [.. edge.SelectMany(Neighbours).Where(near => sources[near] == Nowhere).Distinct()];
        }

        return sources;
    }

    private IEnumerable<int> Neighbours(int at)
    {
        var x = at % _width;
        if (x > 0)
        {
            yield return at - 1;
        }

        if (x < _width - 1)
        {
            yield return at + 1;
        }

        if (at >= _width)
        {
            yield return at - _width;
        }

        if (at < _paint.Length - _width)
        {
            yield return at + _width;
        }
    }
}
