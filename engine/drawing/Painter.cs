using System.Numerics;
using SkiaSharp;

namespace Zerin.Engine;

/// <summary>
/// Lays pictures on the screen for the renderer that is being drawn. Everything it is told is in pixels around the
/// origin of the renderer's node, y up: in the world 100 of them make a unit, on a canvas they are the canvas's own.
/// </summary>
internal sealed class Painter
{
    /// <summary>The box that a renderer on a <see cref="UiNode"/> fills. Empty on a plain node.</summary>
    public Rect Box { get; private set; }

    /// <summary>The renderer's colour with that of its material and the strength of the canvas groups above it.</summary>
    public Colour Tint { get; private set; } = Colour.White;

    /// <summary>A sprite stretched over a place, in the colour of <see cref="Tint"/>.</summary>
    public void Draw(Sprite sprite, Rect place, bool flipX = false, bool flipY = false) { }

    /// <summary>A sprite in its own size, its pivot moved by the matrix: one part of a figure.</summary>
    public void Draw(Sprite sprite, in Matrix3x2 place, Colour tint) { }

    /// <summary>A whole texture or a video's picture.</summary>
    public void Draw(Texture texture, Rect place) { }

    /// <summary>
    /// Gives the surface itself, for texts and shapes that change too often to be kept. One is one pixel around the
    /// node's origin, but y goes down. Tinting is up to the caller. <see cref="End"/> has to follow.
    /// </summary>
    public SKCanvas Begin() => throw new NotImplementedException();

    public void End() => throw new NotImplementedException();
}
