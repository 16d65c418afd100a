using System.Numerics;

namespace Zerin.Engine;

/// <summary>Children in cells of one size, line by line from the upper left.</summary>
public sealed class Grid : Layout
{
    public Vector2 CellSize { get; set; } = new(100, 100);
    public Vector2 Spacing { get; set; }

    /// <summary>0 puts as many in a line as fit.</summary>
    public int Columns { get; set; }
}
