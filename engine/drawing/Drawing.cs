using System.Numerics;

namespace Zerin.Engine;

/// <summary>
/// Base of pictures that draw themselves: panels, button faces, hills. What it draws is kept until it is marked as
/// changed or gets another size.
/// </summary>
public abstract class Drawing : Renderer
{
    /// <summary>Size in pixels on a plain node; on a canvas the box of the node counts.</summary>
    public Vector2 Size { get; set; } = new(100, 100);

    /// <summary>How far it may draw over its edges, for shadows.</summary>
    public virtual float Overhang => 0;

    internal override Rect Extent => throw new NotImplementedException();

    internal override void Paint(Painter painter) => throw new NotImplementedException();

    /// <summary>Draws the picture. The origin is the upper left corner of its box, y goes down.</summary>
    protected internal abstract void Draw(IPen pen, Vector2 size);

    /// <summary>Has it drawn anew before the next picture.</summary>
    protected void Redraw() => throw new NotImplementedException();
}
