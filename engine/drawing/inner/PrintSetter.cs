using System.Numerics;
using SkiaSharp;

namespace Zerin.Engine;

/// <summary>Sets the prints of sprites onto a surface: whole, turned, or as far as something in front leaves them free.</summary>
internal sealed class PrintSetter
{
    private Surface? _surface;

    /// <summary>Something was drawn in a size that is not its final one, so that another picture has to follow.</summary>
    public bool IsUnsettled { get; private set; }

    public bool IsRehearsal { get; private set; }

    public FreeBand Free { get; set; }

    public IPress Press => IsRehearsal ? NoPress.Instance : _surface?.Press ?? throw new InvalidOperationException("Nothing has been drawn yet.");

    public void BeginPicture(Surface surface, bool isRehearsal)
    {
        (_surface, IsRehearsal) = (surface, isRehearsal);
        IsUnsettled = false;
        Press.BeginPicture();
    }

    /// <param name="toSurface">Turns the sprite's pixels, from its upper left corner, into those of the surface.</param>
    /// <param name="cut">The part of the sprite that is wanted, which may be squeezed sideways; null for all of it.</param>
    public void Set(Sprite sprite, in Matrix3x2 toSurface, in PrintLook look, SKRect? cut = null)
    {
        var scale = new Vector2(
            new Vector2(toSurface.M11, toSurface.M12).Length(), new Vector2(toSurface.M21, toSurface.M22).Length());
        if (_surface is null || scale.X * sprite.Size.X < 0.1f || scale.Y * sprite.Size.Y < 0.1f ||
            !IsInView(sprite, toSurface, _surface.Width))
        {
            return;
        }

        if (cut is not null)
        {
            // No print is made for being squeezed.
            scale = new(MathF.Max(scale.X, scale.Y));
        }

        if (IsRehearsal)
        {
            _surface.Prints.Announce(sprite, scale, look);
            return;
        }

        if (_surface.Prints.Find(sprite, scale, look, out var isSharp) is not { } print)
        {
            return;
        }

        IsUnsettled |= !isSharp;
        var part = new SKRect(print.Place.Left, print.Place.Top, print.Place.Right, print.Place.Bottom);
        var (corner, edge) = (print.Corner, print.Edge);
        if (cut is { } wanted)
        {
            (corner, edge) = (new(wanted.Left, wanted.Top), 0);
            part = SKRect.Create(
                part.Left + ((corner.X - print.Corner.X) * print.Scale.X), part.Top + ((corner.Y - print.Corner.Y) * print.Scale.Y),
                wanted.Width * print.Scale.X, wanted.Height * print.Scale.Y);
        }

        var place = Matrix3x2.CreateScale(1 / print.Scale.X, 1 / print.Scale.Y) * Matrix3x2.CreateTranslation(corner) * toSurface;
        var isExact = place is { M12: 0, M21: 0 } && SetStraight(edge, ref part, ref place, look.IsStill);
        if (part.Height > 0)
        {
            _surface.Press.Add(print, new(print.Sheet, look.Filter, isExact, isExact && print.IsOpaque), part, place, look.Tint);
        }
    }

    /// <summary>Leaves out what can't be seen. True when each pixel of the print becomes one of the surface.</summary>
    private bool SetStraight(int edge, ref SKRect part, ref Matrix3x2 place, bool isStill)
    {
        part.Inflate(-edge, -edge);
        place = Matrix3x2.CreateTranslation(edge, edge) * place;

        // Whole pixels keep thin lines crisp; what moves would stutter on them.
        var isExact = isStill && MathF.Abs(place.M11 - 1) < 0.01f && MathF.Abs(place.M22 - 1) < 0.01f;
        if (isExact)
        {
            place = Matrix3x2.CreateTranslation(ToPixel(place.M31), ToPixel(place.M32));
        }

        if (place.M22 > 0)
        {
            var above = MathF.Floor(MathF.Max(0, (Free.Top - place.M32) / place.M22));
            var rows = MathF.Ceiling((Free.Bottom - place.M32) / place.M22);
            part.Bottom = MathF.Min(part.Bottom, part.Top + rows);
            part.Top += above;
            place = Matrix3x2.CreateTranslation(0, above) * place;
        }

        return isExact;
    }

    /// <summary>Halves go up everywhere, or pictures in a list that moves would tremble.</summary>
    private static float ToPixel(float place) => MathF.Floor(place + 0.52f);

    private bool IsInView(Sprite sprite, in Matrix3x2 toSurface, float width)
    {
        var area = sprite.DrawnArea;
        var centre = Vector2.Transform(new(area.MidX, area.MidY), toSurface);
        var reachX = ((MathF.Abs(toSurface.M11) * area.Width) + (MathF.Abs(toSurface.M21) * area.Height)) / 2;
        var reachY = ((MathF.Abs(toSurface.M12) * area.Width) + (MathF.Abs(toSurface.M22) * area.Height)) / 2;
        return centre.X + reachX > 0 && centre.X - reachX < width &&
               centre.Y + reachY > Free.Top && centre.Y - reachY < Free.Bottom;
    }
}
