using System.Numerics;

namespace Zerin.Engine;

/// <summary>Draws shapes, texts and pictures. Its origin is the upper left corner, y goes down, as in SVG.</summary>
public interface IPen
{
    void Fill(Outline outline, Ink ink);

    void Stroke(Outline outline, Ink ink, float width);

    /// <summary>The shape as a soft shadow: moved down, blurred, in the given colour.</summary>
    void Shadow(Outline outline, float offset, float blur, Colour colour);

    void Sprite(Sprite sprite, Rect place, Colour? tint = null);

    /// <summary>A line around the sprite's own shape, to be drawn before the sprite.</summary>
    void Halo(Sprite sprite, Rect place, float width, Colour colour);

    void Text(string text, Font font, float size, Vector2 middle, Colour colour);

    /// <summary>Everything drawn until the result is disposed stays inside the outline.</summary>
    IDisposable Inside(Outline outline);

    /// <summary>Everything drawn until the result is disposed is moved, turned and scaled.</summary>
    IDisposable Moved(Vector2 by, float degrees = 0, float scaleX = 1, float scaleY = 1);

    /// <summary>Everything drawn until the result is disposed is put together first and then laid on with that strength and blur.</summary>
    IDisposable Layer(float alpha = 1, float blur = 0);
}
