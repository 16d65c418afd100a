using System.Numerics;

namespace Zerin.Engine;

/// <summary>Children in cells of one size, line by line from the upper left.</summary>
public sealed class Grid : Layout
{
    public Vector2 CellSize { get; set => Picture.Set(ref field, value); } = new(100, 100);
    public Vector2 Spacing { get; set => Picture.Set(ref field, value); }

    /// <summary>0 puts as many in a line as fit.</summary>
    public int Columns { get; set => Picture.Set(ref field, value); }

    /// <summary>Where the last line is shorter, it stands below the middle of the others.</summary>
    public bool CentresLastLine { get; set => Picture.Set(ref field, value); }

    private protected override int FindSettings() => HashCode.Combine(CellSize, Spacing, Columns, CentresLastLine);

    private protected override Vector2 FindSize(List<UiNode> children, Vector2 room)
    {
        var columns = Math.Min(children.Count, CountColumns(children.Count, room.X));
        var lines = columns == 0 ? 0 : (children.Count + columns - 1) / columns;
        var size = (new Vector2(columns, lines) * (CellSize + Spacing)) - Spacing;
        return Vector2.Max(size, Vector2.Zero);
    }

    private protected override void Place(List<UiNode> children, Rect part, Vector2 room)
    {
        var columns = CountColumns(children.Count, room.X);
        var last = (children.Count - 1) / columns * columns;
        var missing = CentresLastLine && last > 0 ? columns - (children.Count - last) : 0;
        for (var i = 0; i < children.Count; i++)
        {
            var cell = new Vector2((i % columns) + (i >= last ? missing / 2f : 0), i / columns) * (CellSize + Spacing);
            children[i].PutAt(new(part.X + cell.X, -part.Y - cell.Y), CellSize);
        }
    }

    private int CountColumns(int children, float width)
    {
        if (Columns > 0)
        {
            return Columns;
        }

        // A grid that is as wide as its content has room for all in one line.
        return FitsWidth ? Math.Max(1, children) : Math.Max(1, (int)((width + Spacing.X + 0.01f) / (CellSize.X + Spacing.X)));
    }
}
