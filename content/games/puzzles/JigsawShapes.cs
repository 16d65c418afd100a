using System.Numerics;
using App.Puzzles.Scripts.Data;

namespace ContentPack.Games.Puzzles;

/// <summary>
/// One level's grid, and the shapes of its pieces as the game knows them. It puts the middle of piece i's picture at the
/// i-th of these points: one left of the middle belongs to a piece with a tab on its left side, one above the middle to a
/// piece with a tab on top.
/// </summary>
public sealed record JigsawShapes(int Level, int Columns, int Rows, IReadOnlyList<Vector2> Points)
{
    public static readonly IReadOnlyList<JigsawShapes> All = [.. PuzzlePivotData.LevelPuzzlePivot.Select(static (points, i) => Of(i + 1, points))];

    /// <summary>Row by row, numbered from 1.</summary>
    public IEnumerable<(int Column, int Row, int Number)> Cells => Points.Select((_, i) => (i % Columns, i / Columns, i + 1));

    public Vector2 PointOf(int column, int row) => Points[(row * Columns) + column];

    public bool HasLeftTab(int column, int row) => PointOf(column, row).X < 0.4f;

    public bool HasTopTab(int column, int row) => PointOf(column, row).Y < 0.4f;

    private static JigsawShapes Of(int level, Vector2[] points)
    {
        var grid = PuzzlePivotData.GridOf(level);
        return new(level, (int)grid.X, (int)grid.Y, points);
    }
}
