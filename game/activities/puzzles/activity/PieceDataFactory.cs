/*
 * Copies a fetched piece, joining X and Y into coordinates that DefaultViewController.Transpose
 * later has converted.
 */
using App.Puzzles.Scripts.Gameplay;

namespace App.PuzzlesActivity.Scripts;

public sealed class PieceDataFactory
{
    public PieceData CreatePieceData(LpPuzzle.Piece piece) => new()
    {
        Id = piece.Id,
        Coordinates = new(piece.X, piece.Y),
        ImagePath = piece.ImagePath,
        AudioPath = piece.AudioPath,
    };
}
