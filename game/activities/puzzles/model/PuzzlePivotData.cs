using System.Numerics;
using Kivo.Rules;

namespace App.Puzzles.Scripts.Data;

/// <summary>The grids of a jigsaw, and where each cell's corner lies in the picture of its piece.</summary>
public static class PuzzlePivotData
{
    /// <summary>
    /// For each level and piece: how far the middle of the picture lies from the upper left corner of the piece's cell,
    /// as shares of the picture's width and height, y downwards. Tabs on the left or on top make it less than a half.
    /// </summary>
    public static IReadOnlyList<Vector2[]> LevelPuzzlePivot { get; } =
    [
        [
            new(0.5f, 0.5f), new(0.48333f, 0.5f), new(0.2327f, 0.5f),
            new(0.5f, 0.23684f), new(0.29104f, 0.5f), new(0.5f, 0.23976f),
        ],
        [
            new(0.5f, 0.5f), new(0.46685f, 0.5f), new(0.28145f, 0.5f), new(0.47765f, 0.5f),
            new(0.5f, 0.29109f), new(0.28476f, 0.5f), new(0.48342f, 0.29452f), new(0.23221f, 0.5f),
            new(0.5f, 0.5f), new(0.4779f, 0.23684f), new(0.28476f, 0.5f), new(0.48324f, 0.23684f),
        ],
        [
            new(0.5f, 0.5f), new(0.46747f, 0.5f), new(0.28325f, 0.5f), new(0.4756f, 0.5f), new(0.2931f, 0.5f), new(0.4752f, 0.5f),
            new(0.5f, 0.29638f), new(0.28325f, 0.49248f), new(0.4759f, 0.29638f), new(0.28817f, 0.49248f), new(0.48373f, 0.29638f), new(0.23913f, 0.5f),
            new(0.5f, 0.5f), new(0.48373f, 0.29638f), new(0.28817f, 0.5f), new(0.48373f, 0.29638f), new(0.28817f, 0.5f), new(0.48347f, 0.29638f),
            new(0.5f, 0.23837f), new(0.28817f, 0.5f), new(0.4756f, 0.23255f), new(0.28817f, 0.5f), new(0.48373f, 0.23837f), new(0.23291f, 0.5f),
        ],
    ];

    /// <summary>Columns and rows of a jigsaw's level, which counts from 1.</summary>
    public static Vector2 GridOf(int level)
    {
        var (columns, rows) = level >= 1 && level <= PuzzleBoards.Grids.Count ? PuzzleBoards.Grids[level - 1] : (1, 1);
        return new(columns, rows);
    }
}
