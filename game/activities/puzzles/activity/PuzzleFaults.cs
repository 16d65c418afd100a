/*
 * Checks a fetched game board by board and returns a sentence about the first fault, or null when
 * there is none.
 */
using App.Puzzles.Scripts.Data;

namespace App.PuzzlesActivity.Scripts;

/// <summary>Looks for what would make a puzzle impossible to finish.</summary>
internal static class PuzzleFaults
{
    public static string? Find(LpPuzzle.Game? game)
    {
        if (game is null || game.Boards.Count == 0)
        {
            return "It has no board.";
        }

        return game.Boards.Select((board, i) => FindInBoard(game.Mode, board, $"Board {i + 1}")).FirstOrDefault(static fault => fault is not null);
    }

    private static string? FindInBoard(LpPuzzle.Mode mode, LpPuzzle.Board board, string name)
    {
        if (board.Pieces.Count == 0)
        {
            return $"{name} has no pieces.";
        }

        // Pieces are looked up at Id - 1, so ids 1, 2, 3 pass and 1, 3 fails at the second piece.
        if (board.Pieces.Where(static (piece, i) => piece.Id != i + 1).Any())
        {
            return $"The pieces of {name} are not numbered from 1 in their order.";
        }

        // The range test comes first, so that level 0 or 4 never indexes the pivot table.
        var isGridWrong = board.Level is < 1 or > 3 || PuzzlePivotData.LevelPuzzlePivot[board.Level - 1].Length != board.Pieces.Count;
        return mode != LpPuzzle.Mode.Cutout && isGridWrong ? $"{name} has {board.Pieces.Count} pieces, which no jigsaw of level {board.Level} has." : null;
    }
}
