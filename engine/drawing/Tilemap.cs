/*
 * Keeps tiles in a dictionary by cell and draws each stretched to one unit. The node's own space
 * counts in cells, so turning a place in the world into a cell and back goes through the node.
 * SetTile and Clear report to Picture even where the cells were empty already.
 */
using System.Numerics;

namespace Zerin.Engine;

/// <summary>A board of cells, one unit wide and high, each with a picture that fills it. Cell (0, 0) begins at its node.</summary>
public sealed class Tilemap : Renderer
{
    private readonly Dictionary<(int X, int Y), Tile> _tiles = [];

    /// <summary>The cells that are set, in cells; empty without any.</summary>
    public Rect CellBounds
    {
        get
        {
            Rect? around = null;
            // Goes through all cells on each call, and so does Extent.
            foreach (var (x, y) in _tiles.Keys)
            {
                var cell = new Rect(x, y, 1, 1);
                around = around?.Joined(cell) ?? cell;
            }

            return around ?? default;
        }
    }

    internal override Rect Extent => CellBounds * Screen.PixelsPerUnit;

    public Tile? this[int x, int y] => _tiles.TryGetValue((x, y), out var tile) ? tile : null;

    /// <summary>Null empties the cell.</summary>
    public void SetTile(int x, int y, Tile? tile)
    {
        if (tile is { } set)
        {
            _tiles[(x, y)] = set;
        }
        else
        {
            _tiles.Remove((x, y));
        }

        Picture.Changed();
    }

    public void Clear()
    {
        _tiles.Clear();
        Picture.Changed();
    }

    public (int X, int Y) WorldToCell(Vector2 position)
    {
        var place = Node.WorldToLocal(position);
        // Floor, not a cast: -0.3 belongs to cell -1, while a cast would give 0.
        return ((int)MathF.Floor(place.X), (int)MathF.Floor(place.Y));
    }

    /// <summary>In the world.</summary>
    public Vector2 CellCentre(int x, int y) => Node.LocalToWorld(new(x + 0.5f, y + 0.5f));

    internal override void Paint(Painter painter)
    {
        foreach (var ((x, y), tile) in _tiles)
        {
            var (size, pivot) = (tile.Sprite.Size, tile.Sprite.Pivot);
            var scale = new Vector2(Screen.PixelsPerUnit) / size;
            // Read from left to right: the sprite's middle moves to the origin, then it is scaled
            // and mirrored, turned, and moved to the cell's middle. With the pivot at (0, 0) the
            // first step shifts by minus half the size.
            var toCell = Matrix3x2.CreateTranslation(size * (pivot - new Vector2(0.5f))) *
                Matrix3x2.CreateScale(tile.IsMirrored ? -scale.X : scale.X, scale.Y) *
                Matrix3x2.CreateRotation(tile.QuarterTurns * MathF.PI / 2) *
                Matrix3x2.CreateTranslation(new Vector2(x + 0.5f, y + 0.5f) * Screen.PixelsPerUnit);
            painter.Draw(tile.Sprite, toCell, Colour.White);
        }
    }
}
