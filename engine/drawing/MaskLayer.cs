using System.Numerics;
using SkiaSharp;

namespace Zerin.Engine;

/// <summary>Puts pictures together beside the surface, and takes away what masks hide before they are laid on.</summary>
internal sealed class MaskLayer(Painter painter) : IDisposable
{
    private readonly SKPaint _keepInside = new() { BlendMode = SKBlendMode.DstIn };
    private readonly SKPaint _keepOutside = new() { BlendMode = SKBlendMode.DstOut };

    /// <summary>Begins a layer no larger than the pictures from first to end can be: a large one is slow.</summary>
    public void Begin(PictureList list, int first, int end, MaskMode mode, in Matrix3x2 toSurface)
    {
        Rect? around = null;
        if (mode == MaskMode.VisibleInside)
        {
            foreach (var mask in list.Masks)
            {
                Add(ref around, (mask.Sprite?.Bounds ?? default).Through(mask.Node.ToWorld * toSurface));
            }
        }
        else
        {
            for (var i = first; i < end; i++)
            {
                Add(ref around, ((Renderer)list[i]).Bounds.Through(toSurface)); // Only renderers can be masked.
            }
        }

        painter.Flush();
        var area = Outline.ToSkia((around ?? default).Grown(1));
        painter.Canvas.Save();
        painter.Canvas.ClipRect(area);
        painter.Canvas.SaveLayer(area, null);
        painter.Press.IsOnLayer = true;
    }

    public void End(List<SpriteMask> masks, MaskMode mode, in Matrix3x2 toSurface, float usualScale)
    {
        painter.Flush();
        painter.Canvas.SaveLayer(mode == MaskMode.VisibleInside ? _keepInside : _keepOutside);
        foreach (var mask in masks)
        {
            painter.Paint(mask, toSurface, usualScale);
        }

        painter.Flush();
        painter.Press.IsOnLayer = false;
        painter.Canvas.Restore();
        painter.Canvas.Restore();
        painter.Canvas.Restore();
    }

    public void Dispose()
    {
        _keepInside.Dispose();
        _keepOutside.Dispose();
    }

    private static void Add(ref Rect? around, Rect place) => around = around?.Joined(place) ?? place;
}
