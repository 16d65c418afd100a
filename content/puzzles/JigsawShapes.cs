using System.Numerics;

namespace ContentPack.Puzzles;

/// <summary>
/// The grids of the three levels and the built-in shapes of their pieces. The game puts the middle of piece i's picture
/// at the i-th of these points, counted from the upper left corner of the piece's cell in widths and heights of the
/// picture. So a point left of the middle belongs to a piece with a tab on its left side, one above the middle to a
/// piece with a tab on top.
/// </summary>
public sealed record JigsawShapes(int Level, int Columns, int Rows, IReadOnlyList<Vector2> Points)
{
    public static readonly IReadOnlyList<JigsawShapes> All =
    [
        new(1, 3, 2,
        [
            new(0.5f, 0.5f), new(0.48333f, 0.5f), new(0.2327f, 0.5f),
            new(0.5f, 0.23684f), new(0.29104f, 0.5f), new(0.5f, 0.23976f),
        ]),
        new(2, 4, 3,
        [
            new(0.5f, 0.5f), new(0.46685f, 0.5f), new(0.28145f, 0.5f), new(0.47765f, 0.5f),
            new(0.5f, 0.29109f), new(0.28476f, 0.5f), new(0.48342f, 0.29452f), new(0.23221f, 0.5f),
            new(0.5f, 0.5f), new(0.4779f, 0.23684f), new(0.28476f, 0.5f), new(0.48324f, 0.23684f),
        ]),
        new(3, 6, 4,
        [
            new(0.5f, 0.5f), new(0.46747f, 0.5f), new(0.28325f, 0.5f), new(0.4756f, 0.5f), new(0.2931f, 0.5f), new(0.4752f, 0.5f),
            new(0.5f, 0.29638f), new(0.28325f, 0.49248f), new(0.4759f, 0.29638f), new(0.28817f, 0.49248f), new(0.48373f, 0.29638f), new(0.23913f, 0.5f),
            new(0.5f, 0.5f), new(0.48373f, 0.29638f), new(0.28817f, 0.5f), new(0.48373f, 0.29638f), new(0.28817f, 0.5f), new(0.48347f, 0.29638f),
            new(0.5f, 0.23837f), new(0.28817f, 0.5f), new(0.4756f, 0.23255f), new(0.28817f, 0.5f), new(0.48373f, 0.23837f), new(0.23291f, 0.5f),
        ]),
    ];

    /// <summary>Row by row, numbered from 1.</summary>
    public IEnumerable<(int Column, int Row, int Number)> Cells => Points.Select((_, i) => (i % Columns, i / Columns, i + 1));

    public Vector2 PointOf(int column, int row) => Points[(row * Columns) + column];

    public bool HasLeftTab(int column, int row) => PointOf(column, row).X < 0.4f;

    public bool HasTopTab(int column, int row) => PointOf(column, row).Y < 0.4f;
}
