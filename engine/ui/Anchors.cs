/*
 * Holds two corners as shares of the parent's width and height, with y growing upwards: (0, 1) is
 * the upper left. Equal corners make a point, and corners that differ along one axis make an edge.
 * Layout reads only Min, as the alignment of its children.
 */
using System.Numerics;

namespace Zerin.Engine;

/// <summary>The part of the parent's box that a node holds on to, as shares from the lower left corner.</summary>
public readonly record struct Anchors(Vector2 Min, Vector2 Max)
{
    public static readonly Anchors Centre = Point(0.5f, 0.5f);
    public static readonly Anchors Left = Point(0, 0.5f);
    public static readonly Anchors Right = Point(1, 0.5f);
    public static readonly Anchors Top = Point(0.5f, 1);
    public static readonly Anchors Bottom = Point(0.5f, 0);
    public static readonly Anchors TopLeft = Point(0, 1);
    public static readonly Anchors TopRight = Point(1, 1);
    public static readonly Anchors BottomLeft = Point(0, 0);
    public static readonly Anchors BottomRight = Point(1, 0);

    /// <summary>The whole parent.</summary>
    public static readonly Anchors Fill = new(Vector2.Zero, Vector2.One);
    /// <summary>
    /// Both corners have y = 1, so this spans the parent's full width but no height.
    /// </summary>
    public static readonly Anchors TopEdge = new(new(0, 1), Vector2.One);
    public static readonly Anchors BottomEdge = new(Vector2.Zero, new(1, 0));
    public static readonly Anchors LeftEdge = new(Vector2.Zero, new(0, 1));
    public static readonly Anchors RightEdge = new(new(1, 0), Vector2.One);

    public static Anchors Point(float x, float y) => new(new(x, y), new(x, y));
}
