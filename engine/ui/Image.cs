using System.Numerics;

namespace Zerin.Engine;

/// <summary>
/// Shows a sprite, a texture or a video in the box of its node. Without any of them it shows nothing, but can still be
/// touched.
/// </summary>
public sealed class Image : Renderer
{
    public Sprite? Sprite { get; set => Picture.Set(ref field, value); }

    /// <summary>Shown when there is no sprite.</summary>
    public Texture? Texture { get; set => Picture.Set(ref field, value); }

    /// <summary>Fits the picture into the box instead of stretching it.</summary>
    public bool KeepsAspect { get; set => Picture.Set(ref field, value); } = true;

    public float CornerRadius { get; set => Picture.Set(ref field, value); }

    /// <summary>Shown instead of everything else. It always fills the box.</summary>
    internal Film? Film { get; set => Picture.Set(ref field, value); }

    internal override Rect Extent => Box;

    internal override void Paint(Painter painter)
    {
        if (Film is not null)
        {
            painter.BeginInside(painter.Box, CornerRadius);
            Film.Paint(painter, painter.Box);
            painter.EndInside();
            return;
        }

        if ((Sprite ?? Texture?.Whole) is not { } sprite || sprite.Size.X <= 0 || sprite.Size.Y <= 0)
        {
            return;
        }

        var place = KeepsAspect ? FitInto(painter.Box, sprite.Size) : painter.Box;
        if (CornerRadius <= 0)
        {
            painter.Draw(sprite, place);
            return;
        }

        painter.BeginInside(place, CornerRadius);
        painter.Draw(sprite, place);
        painter.EndInside();
    }

    private static Rect FitInto(Rect box, Vector2 size)
    {
        var scale = MathF.Min(box.Width / size.X, box.Height / size.Y);
        return Rect.Around(box.Centre, size * scale);
    }
}
