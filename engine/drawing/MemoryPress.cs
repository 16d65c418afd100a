using System.Numerics;
using System.Runtime.Intrinsics;
using SkiaSharp;

namespace Zerin.Engine;

/// <summary>
/// Lays prints into plain memory, one by one. Skia can do everything; but what needs no filter, layer or round clip goes a
/// way of its own, which takes a quarter of the time on any newer processor.
/// </summary>
internal sealed class MemoryPress(SKCanvas canvas, MemoryPixels target) : IPress
{
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    private readonly SKPaint _paint = new();

    // Skia's call for tinted pictures takes many.
    private readonly SKRect[] _part = new SKRect[1];
    private readonly SKRotationScaleMatrix[] _place = [new(1, 0, 0, 0)];
    private readonly SKColor[] _tint = new SKColor[1];

    private bool _isClipKnown;

    // Null while it is no plain rectangle.
    private SKRectI? _clip;

    public int CallCount { get; private set; }
    public bool IsOnLayer { get; set; }

    public void BeginPicture() => (CallCount, _isClipKnown) = (0, false);

    public void Add(in BatchKind kind, SKRect part, in Matrix3x2 place, SKColor tint)
    {
        CallCount++;
        if (!_isClipKnown)
        {
            (_isClipKnown, _clip) = (true, canvas.IsClipRect ? canvas.DeviceClipBounds : null);
        }

        if (Vector256.IsHardwareAccelerated && kind is { Filter: null, Sheet: MemorySheet sheet } && _clip is { } clip && !IsOnLayer)
        {
            if (kind.IsExact && tint == SKColors.White)
            {
                sheet.Pixels.CopyOn(target, clip, part, (int)place.M31, (int)place.M32);
            }
            else
            {
                sheet.Pixels.DrawOn(target, clip, part, place, tint);
            }
        }
        else
        {
            DrawBySkia(kind, part, place, tint);
        }
    }

    /// <summary>Nothing waits here, but the clip may be another one from now on.</summary>
    public void Flush() => _isClipKnown = false;

    public void Dispose() => _paint.Dispose();

    private void DrawBySkia(in BatchKind kind, SKRect part, in Matrix3x2 place, SKColor tint)
    {
        var sampling = kind.IsExact ? SKSamplingOptions.Default : Smooth;
        _paint.ColorFilter = kind.Filter;
        canvas.Save();
        canvas.Concat(Painter.ToSkia(place));
        if (tint is { Red: 255, Green: 255, Blue: 255 })
        {
            _paint.Color = tint;
            canvas.DrawImage(kind.Sheet.Image, part, SKRect.Create(part.Width, part.Height), sampling, _paint);
        }
        else
        {
            _paint.Color = SKColors.White;
            (_part[0], _tint[0]) = (part, tint);
            canvas.DrawAtlas(kind.Sheet.Image, _part, _place, _tint, SKBlendMode.Modulate, sampling, _paint);
        }

        canvas.Restore();
    }
}
