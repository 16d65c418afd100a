/*
 * Collects prints in arrays until the sheet, filter or matrix changes or the arrays are full, then
 * draws them with one Skia call. Add puts a print into the arrays, and Flush empties them through
 * DrawAtlas, or through DrawOne for a single plain picture. Whatever else draws or changes the
 * clip flushes first, which keeps the order of drawing. Callers can read Depth before a Begin
 * method and give it to EndTo afterwards.
 */
using System.Numerics;
using SkiaSharp;

namespace Zerin.Engine;

/// <summary>
/// Gathers prints that lie on one sheet and follow each other, and hands them to the graphics device at once.
/// </summary>
internal sealed class Batch(Surface surface) : IPress
{
    private const int Capacity = 2048;

    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    private readonly SKPaint _paint = new();
    private readonly Buffer _gathered = new(Capacity);

    // Skia wants arrays of just the right length. Powers of two, filled up with nothing, keep a frame free of new ones.
    private readonly Dictionary<int, Buffer> _buffers = [];
    private BatchKind _kind;
    private SKMatrix _common;
    private bool _areAllExact;
    private int _count;

    public int CallCount { get; private set; }
    public int Depth => surface.Canvas.SaveCount;

    public void BeginPicture() => CallCount = 0;

    public void EndPicture() => Flush();

    public void Fill(SKColor colour)
    {
        Flush();
        surface.Canvas.Clear(colour);
    }

    public void Add(Print print, in BatchKind kind, SKRect part, in Matrix3x2 place, SKColor tint)
    {
        // The call takes turned and evenly scaled pictures. What is mirrored or stretched needs a matrix around it.
        var size = MathF.Max(part.Width, part.Height);
        var common = SKMatrix.Identity;
        var own = place;
        if (!IsEven(place, size))
        {
            // The mirror is applied here and once more by the common matrix, so both cancel out.
            // M11 -2 and M22 2 become 2 and 2, which a print can carry itself. Mirrored prints
            // thus have the same common matrix and can share one call.
            var mirrored = place * Matrix3x2.CreateScale(-1, 1);
            if (IsEven(mirrored, size))
            {
                common = SKMatrix.CreateScale(-1, 1);
                own = mirrored;
            }
            else
            {
                // The whole matrix becomes common, so only prints with exactly the same one are
                // gathered together.
                common = Painter.ToSkia(place);
                own = Matrix3x2.Identity;
            }
        }

        if (kind.Sheet != _kind.Sheet || kind.Filter != _kind.Filter || common != _common || _count == Capacity)
        {
            Flush();
            (_kind, _common, _areAllExact) = (kind, common, true);
        }

        // One print that isn't exact makes the whole call smooth.
        _areAllExact &= kind.IsExact;
        _gathered.Parts[_count] = part;
        // Only the first row and the shift are kept. Skia derives the second row from the first,
        // which is why IsEven had to hold.
        _gathered.Places[_count] = new(own.M11, own.M12, own.M31, own.M32);
        _gathered.Tints[_count] = tint;
        _count++;
    }

    public void Add(IInk ink, in Matrix3x2 place, SKColor tint, float share)
    {
        // The ink draws on the canvas directly and would otherwise come out below prints added
        // before it.
        Flush();
        var canvas = surface.Canvas;
        canvas.Save();
        canvas.Concat(Painter.ToSkia(place));
        ink.Draw(canvas, tint, share);
        canvas.Restore();
    }

    public void BeginArea(SKRectI area)
    {
        Flush();
        surface.Canvas.Save();
        surface.Canvas.ClipRect(area);
    }

    public void BeginShape(in ClipShape shape)
    {
        Flush();
        surface.Canvas.Save();
        using var outline = shape.Draw();
        surface.Canvas.ClipPath(outline, SKClipOperation.Intersect, antialias: true);
    }

    public void EndTo(int depth)
    {
        // With nothing to end the batch isn't flushed and can go on growing.
        if (Depth > depth)
        {
            Flush();
            surface.Canvas.RestoreToCount(depth);
        }
    }

    public void Dispose() => _paint.Dispose();

    /// <summary>Sends off everything gathered. Has to come before anything else is drawn, or a clip begins or ends.</summary>
    private void Flush()
    {
        if (_count == 0)
        {
            return;
        }

        CallCount++;
        var canvas = surface.Canvas;
        var hasMatrix = _common != SKMatrix.Identity;
        if (hasMatrix)
        {
            canvas.Save();
            canvas.Concat(in _common);
        }

        _paint.ColorFilter = _kind.Filter;
        var sampling = _areAllExact ? SKSamplingOptions.Default : Smooth;
        // Alpha may be anything here, as DrawOne puts it into the paint.
        if (_count == 1 && IsPlain(_gathered.Tints[0]) && IsStraight(_gathered.Places[0]))
        {
            DrawOne(canvas, sampling);
        }
        else
        {
            var buffer = FindBuffer(_count);
            buffer.TakeFrom(_gathered, _count);
            // DrawOne may have left its alpha in the paint.
            _paint.Color = SKColors.White;
            canvas.DrawAtlas(
                _kind.Sheet.Image, buffer.Parts, buffer.Places, buffer.Tints, SKBlendMode.Modulate, sampling, _paint);
        }

        if (hasMatrix)
        {
            canvas.Restore();
        }

        _count = 0;
    }

    /// <summary>
    /// A turn with even scale has M11 equal to M22, and M12 opposite to M21. The difference, grown
    /// over the longer side, must stay below 0.1: for a side of 100 the entries may differ by less
    /// than 0.001.
    /// </summary>
    private static bool IsEven(in Matrix3x2 place, float size) =>
        MathF.Abs(place.M11 - place.M22) * size < 0.1f && MathF.Abs(place.M12 + place.M21) * size < 0.1f;

    private static bool IsStraight(in SKRotationScaleMatrix place) => place.SSin == 0 && place.SCos > 0;

    private static bool IsPlain(SKColor tint) => tint is { Red: 255, Green: 255, Blue: 255 };

    /// <summary>A single picture is copied faster by the plain call.</summary>
    private void DrawOne(SKCanvas canvas, SKSamplingOptions sampling)
    {
        var (part, place, alpha) = (_gathered.Parts[0], _gathered.Places[0], _gathered.Tints[0].Alpha);
        _paint.Color = SKColors.White.WithAlpha(alpha);
        // What hides everything behind it needn't be mixed with it.
        _paint.BlendMode = _kind is { IsOpaque: true, Filter: null } && alpha == 255 ? SKBlendMode.Src : SKBlendMode.SrcOver;
        canvas.DrawImage(
            _kind.Sheet.Image, part, SKRect.Create(place.TX, place.TY, part.Width * place.SCos, part.Height * place.SCos), sampling, _paint);
        // DrawAtlas uses the same paint and needs blending.
        _paint.BlendMode = SKBlendMode.SrcOver;
    }

    private Buffer FindBuffer(int count)
    {
        // 5 prints take the buffer of 8, and so do 8. With Capacity as the limit there are at most
        // twelve lengths, from 1 to 2048.
        var length = (int)BitOperations.RoundUpToPowerOf2((uint)count);
        if (!_buffers.TryGetValue(length, out var buffer))
        {
            buffer = new Buffer(length);
            _buffers[length] = buffer;
        }

        return buffer;
    }

    private sealed class Buffer(int length)
    {
        private int _filled;

        public SKRect[] Parts { get; } = new SKRect[length];
        public SKRotationScaleMatrix[] Places { get; } = new SKRotationScaleMatrix[length];
        public SKColor[] Tints { get; } = new SKColor[length];

        public void TakeFrom(Buffer gathered, int count)
        {
            Array.Copy(gathered.Parts, Parts, count);
            Array.Copy(gathered.Places, Places, count);
            Array.Copy(gathered.Tints, Tints, count);
            // Skia draws the whole array, so what the last call left behind has to go: after 7
            // prints, 5 new ones clear indices 5 and 6. Old tints may stay, as their parts are
            // empty.
            if (_filled > count)
            {
                Array.Clear(Parts, count, _filled - count);
                Array.Clear(Places, count, _filled - count);
            }

            _filled = count;
        }
    }
}
