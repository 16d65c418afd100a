using System.Numerics;

namespace Zerin.Engine;

/// <summary>How far a content can move within a view. Offsets are those of the content's upper left corner from the view's.</summary>
internal readonly record struct ScrollRange(Vector2 Offset, Vector2 Content, Vector2 View)
{
    public ScrollRange(Rect content, Rect view)
        : this(new(content.Left - view.Left, content.Top - view.Top), content.Size, view.Size) { }

    /// <summary>What the view can't show, for each axis.</summary>
    public Vector2 Hidden => Vector2.Max(Content - View, Vector2.Zero);

    /// <summary>x 0 is left, y 1 is top, also where nothing is hidden.</summary>
    public Vector2 Normalised => new(
        Hidden.X > 0 ? -Offset.X / Hidden.X : 0,
        Hidden.Y > 0 ? 1 - (Offset.Y / Hidden.Y) : 1);

    public Vector2 OffsetAt(Vector2 normalised) => new(-normalised.X * Hidden.X, (1 - normalised.Y) * Hidden.Y);

    public Vector2 Fitted(Vector2 offset) => new(Math.Clamp(offset.X, -Hidden.X, 0), Math.Clamp(offset.Y, 0, Hidden.Y));

    /// <summary>The further beyond an end, the less the content follows. It never leaves the view.</summary>
    public Vector2 Resisted(Vector2 beyond) => new(Resist(beyond.X, View.X), Resist(beyond.Y, View.Y));

    private static float Resist(float beyond, float view) =>
        view <= 0 ? 0 : (1 - (1 / ((MathF.Abs(beyond) * 0.55f / view) + 1))) * view * MathF.Sign(beyond);
}
