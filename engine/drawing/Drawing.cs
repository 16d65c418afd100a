using System.Numerics;

namespace Zerin.Engine;

/// <summary>
/// Base of pictures that draw themselves: panels, button faces, hills. What it draws is kept until it is marked as
/// changed or gets another size.
/// </summary>
public abstract class Drawing : Renderer
{
    private Sprite? _drawn;
    private Vector2 _size = new(100, 100);

    /// <summary>Size in pixels on a plain node; on a canvas the box of the node counts.</summary>
    public Vector2 Size
    {
        get => _size;
        set => Set(ref _size, value);
    }

    /// <summary>How far it may draw over its edges, for shadows.</summary>
    public virtual float Overhang => 0;

    internal override Rect Extent => Node is UiNode ? Box : Rect.Around(Vector2.Zero, _size);

    /// <summary>Draws the picture. The origin is the upper left corner of its box, y goes down.</summary>
    protected internal abstract void Draw(Pen pen, Vector2 size);

    /// <summary>Has it drawn anew before the next picture.</summary>
    protected void Redraw()
    {
        _drawn = null;
        Picture.Changed();
    }

    internal override void Paint(Painter painter)
    {
        var extent = Node is UiNode ? painter.Box : Rect.Around(Vector2.Zero, _size);
        if (_drawn is null || _drawn.Size != extent.Size)
        {
            _drawn = Sprite.Record(extent.Size, Overhang, pen => Draw(pen, extent.Size), new(0.5f, 0.5f));
        }

        painter.Draw(_drawn, extent);
    }
}
