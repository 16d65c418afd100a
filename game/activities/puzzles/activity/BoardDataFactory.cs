/*
 * Builds the game's boards from fetched ones, passing every piece through PieceDataFactory in its
 * given order, because DefaultViewController finds a piece at index Id - 1.
 */
using App.Puzzles.Scripts.Gameplay;

namespace App.PuzzlesActivity.Scripts;

public sealed class BoardDataFactory(PieceDataFactory pieceDataFactory)
{
    public BoardData CreateBoardData(LpPuzzle.Board board) => new()
    {
        PieceCount = board.Pieces.Count,
        Pieces = CreateAllPieceData(board),
        BoardImagePath = board.BoardImagePath,
        Level = board.Level,
    };

    public PieceData[] CreateAllPieceData(LpPuzzle.Board board) => [.. board.Pieces.Select(pieceDataFactory.CreatePieceData)];
}
