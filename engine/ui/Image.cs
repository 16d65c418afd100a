using System.Numerics;

namespace Zerin.Engine;

/// <summary>
/// Shows a sprite, a texture or a video in the box of its node. Without any of them it shows nothing, but can still be
/// touched.
/// </summary>
public sealed class Image : Renderer
{
    private Sprite? _halo;
    private (Sprite Sprite, Vector2 Size, Colour Colour, float Width) _haloOf;

    public Sprite? Sprite { get; set => Picture.Set(ref field, value); }

    /// <summary>Shown when there is no sprite.</summary>
    public Texture? Texture { get; set => Picture.Set(ref field, value); }

    /// <summary>Fits the picture into the box instead of stretching it.</summary>
    public bool KeepsAspect { get; set => Picture.Set(ref field, value); } = true;

    /// <summary>Repeats the picture in its own size, from the upper left corner.</summary>
    public bool IsTiled { get; set => Picture.Set(ref field, value); }

    /// <summary>Share of the width that is shown, from the left.</summary>
    public float FillAmount { get; set => Picture.Set(ref field, value); } = 1;

    /// <summary>A line around the picture's own shape; null for none.</summary>
    public Colour? Outline { get; set => Picture.Set(ref field, value); }
    public float OutlineWidth { get; set => Picture.Set(ref field, value); } = 9;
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

        var place = KeepsAspect && !IsTiled ? FitInto(painter.Box, sprite.Size) : painter.Box;
        if (Outline is { } outline)
        {
            painter.Draw(FindHalo(sprite, place.Size, outline), place);
        }

        var isCut = IsTiled || FillAmount < 1 || CornerRadius > 0;
        if (isCut)
        {
            painter.BeginInside(place with { Width = place.Width * Math.Clamp(FillAmount, 0, 1) }, CornerRadius);
        }

        if (IsTiled)
        {
            DrawTiles(painter, sprite, place);
        }
        else
        {
            painter.Draw(sprite, place);
        }

        if (isCut)
        {
            painter.EndInside();
        }
    }

    private static Rect FitInto(Rect box, Vector2 size)
    {
        var scale = MathF.Min(box.Width / size.X, box.Height / size.Y);
        return Rect.Around(box.Centre, size * scale);
    }

    private static void DrawTiles(Painter painter, Sprite sprite, Rect place)
    {
        for (var y = place.Top - sprite.Size.Y; y > place.Bottom - sprite.Size.Y; y -= sprite.Size.Y)
        {
            for (var x = place.Left; x < place.Right; x += sprite.Size.X)
            {
                painter.Draw(sprite, new Rect(x, y, sprite.Size.X, sprite.Size.Y));
            }
        }
    }

    private Sprite FindHalo(Sprite sprite, Vector2 size, Colour colour)
    {
        var wanted = (sprite, size, colour, OutlineWidth);
        if (_halo is null || _haloOf != wanted)
        {
            _haloOf = wanted;
            _halo = MakeHalo(sprite, size, colour, OutlineWidth);
        }

        return _halo;
    }

    private static Sprite MakeHalo(Sprite sprite, Vector2 size, Colour colour, float width) =>
        Sprite.Record(size, width, pen => pen.Halo(sprite, new(0, 0, size.X, size.Y), width, colour), new(0.5f, 0.5f));
}
