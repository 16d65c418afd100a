using System.Numerics;
using SkiaSharp;

namespace Zerin.Engine;

/// <summary>
/// Lays pictures on the screen for the renderer that is being drawn. Everything it is told is in pixels around the
/// origin of the renderer's node, y up: in the world 100 of them make a unit, on a canvas they are the canvas's own.
/// </summary>
internal sealed class Painter : IDisposable
{
    private readonly PrintSetter _setter = new();
    private readonly GreyFilters _greys = new();
    private SKColorFilter? _filter;
    private Matrix3x2 _toSurface;
    private float _usualScale = 1;
    private bool _isStill;

    /// <summary>The box that a renderer on a <see cref="UiNode"/> fills. Empty on a plain node.</summary>
    public Rect Box { get; private set; }

    /// <summary>The renderer's colour with that of its material and the strength of the canvas groups above it.</summary>
    public Colour Tint { get; private set; } = Colour.White;

    /// <summary>Something was drawn in a size that is not its final one, so that another picture has to follow.</summary>
    public bool IsUnsettled => _setter.IsUnsettled;

    internal IPress Press => _setter.Press;

    /// <summary>A sprite stretched over a place, in the colour of <see cref="Tint"/>.</summary>
    public void Draw(Sprite sprite, Rect place, bool flipX = false, bool flipY = false)
    {
        if (sprite.Size.X <= 0 || sprite.Size.Y <= 0)
        {
            return;
        }

        Draw(sprite, ToPlace(sprite, place, flipX, flipY) * _toSurface, ToSkia(Tint));
    }

    /// <summary>A sprite in its own size, its pivot moved by the matrix: one part of a figure.</summary>
    /// <param name="isStill">That part doesn't move by itself. What does isn't made anew for each size.</param>
    public void Draw(Sprite sprite, in Matrix3x2 place, Colour tint, bool isStill = true)
    {
        var toPivot = new Matrix3x2(
            1, 0, 0, -1, -sprite.Size.X * sprite.Pivot.X, sprite.Size.Y * (1 - sprite.Pivot.Y));
        Draw(sprite, toPivot * place * _toSurface, ToSkia(tint * Tint), isStill);
    }

    /// <summary>What of a picture that stands on paper lies between two columns of it.</summary>
    /// <param name="toPaper">Turns pixels around the picture's origin into those of the paper.</param>
    /// <param name="toPlace">Turns those of the paper into pixels around the origin of who is drawn.</param>
    public void DrawStrip(SpriteRenderer picture, in Matrix3x2 toPaper, float from, float to, in Matrix3x2 toPlace, float light)
    {
        if (picture is not { Sprite: { Size: { X: > 0, Y: > 0 } size } sprite })
        {
            return;
        }

        var onPaper = ToPlace(sprite, picture.Extent, picture.FlipX, picture.FlipY) * toPaper;
        var (start, end) = ((from - onPaper.M31) / onPaper.M11, (to - onPaper.M31) / onPaper.M11);
        var (left, right) = (MathF.Max(0, MathF.Min(start, end)), MathF.Min(size.X, MathF.Max(start, end)));
        if (left < right)
        {
            var tint = picture.Colour * new Colour(light, light, light, 1) * Tint;
            _setter.Set(sprite, onPaper * toPlace * _toSurface, new(ToSkia(tint), _filter, IsStill: false, _usualScale), new SKRect(left, 0, right, size.Y));
        }
    }

    /// <summary>A text or a line, in the colour of <see cref="Tint"/>.</summary>
    /// <param name="corner">Where its own pixels begin, in those around the node's origin.</param>
    /// <param name="baseline">If given, the row of it that stands on whole pixels, where letters are sharpest.</param>
    /// <param name="share">How much of it has been drawn yet.</param>
    public void Draw(IInk ink, Vector2 corner = default, float? baseline = null, float share = 1)
    {
        var place = new Matrix3x2(1, 0, 0, -1, corner.X, corner.Y) * _toSurface;
        if (baseline is { } row && _isStill && place is { M12: 0, M21: 0, M22: > 0 })
        {
            var line = place.M32 + (row * place.M22);
            place.M32 += MathF.Round(line) - line;
        }

        Press.Add(ink, place, ToSkia(Tint), share);
    }

    /// <summary>What is drawn from here on stays inside the place, until <see cref="EndInside"/>.</summary>
    public void BeginInside(Rect place, float radius = 0) => BeginInside(new ClipShape(Flip(place), radius, ToPixels()));

    /// <summary>The same for a piece of a pie: from the top with the clock, so many degrees.</summary>
    public void BeginInsideArc(Rect place, float degrees) => BeginInside(new ClipShape(Flip(place), 0, ToPixels(), degrees));

    public void EndInside() => Press.EndTo(Press.Depth - 1);

    /// <summary>
    /// Begins a picture of the whole screen. A rehearsal shows nothing, and only finds out which prints will be needed.
    /// </summary>
    internal void BeginPicture(Surface surface, bool isRehearsal) => _setter.BeginPicture(surface, isRehearsal);

    /// <summary>Where the pictures that follow can be seen at all.</summary>
    internal FreeBand Free
    {
        get => _setter.Free;
        set => _setter.Free = value;
    }

    /// <summary>Nothing is shown; what is drawn now is only made ready.</summary>
    internal bool IsRehearsal => _setter.IsRehearsal;

    /// <summary>Has a renderer draw itself.</summary>
    internal void Paint(Renderer renderer, in Matrix3x2 toSurface, float pixelsPerUnit, float usualScale, float alpha)
    {
        _toSurface = Matrix3x2.CreateScale(1 / pixelsPerUnit) * renderer.Node.ToWorld * toSurface;
        _usualScale = usualScale;
        _isStill = renderer.Rest.IsStillAt(_toSurface);
        Box = renderer.Node is UiNode node ? node.Box * pixelsPerUnit : default;
        Tint = renderer.Colour with { A = renderer.Colour.A * alpha };
        _filter = null;
        if (renderer.Effects is { } material)
        {
            _filter = _greys.Find(material.GetFloat(Material.GreyName));
        }

        if (Tint.A > 0)
        {
            var depth = Press.Depth;
            Guard.Run(static call => call.renderer.Paint(call.painter), (renderer, painter: this), "the drawing of a picture");
            Press.EndTo(depth); // Whoever failed may have left something open.
        }
    }

    public void Dispose() => _greys.Dispose();

    internal static SKMatrix ToSkia(in Matrix3x2 place) =>
        new(place.M11, place.M21, place.M31, place.M12, place.M22, place.M32, 0, 0, 1);

    private static SKColor ToSkia(Colour colour) => Pen.ToSkia(colour);

    private static SKRect Flip(Rect place) => SKRect.Create(place.X, -place.Top, place.Width, place.Height);

    /// <summary>From pixels around the node's origin, but with y going down.</summary>
    private Matrix3x2 ToPixels() => Matrix3x2.CreateScale(1, -1) * _toSurface;

    internal void BeginInside(in ClipShape shape)
    {
        if (shape.IsPlain)
        {
            Press.BeginArea(shape.Pixels);
        }
        else
        {
            Press.BeginShape(shape);
        }
    }

    /// <summary>From pixels of the sprite, whose y goes down, to the place over which it is stretched.</summary>
    private static Matrix3x2 ToPlace(Sprite sprite, Rect place, bool flipX, bool flipY)
    {
        var (scaleX, scaleY) = (place.Width / sprite.Size.X, place.Height / sprite.Size.Y);
        return new(
            flipX ? -scaleX : scaleX, 0, 0, flipY ? scaleY : -scaleY,
            flipX ? place.Right : place.Left, flipY ? place.Bottom : place.Top);
    }

    private void Draw(Sprite sprite, in Matrix3x2 toSurface, SKColor tint, bool isStill = true) =>
        _setter.Set(sprite, toSurface, new(tint, _filter, _isStill && isStill, _usualScale));
}
