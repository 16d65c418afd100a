using App.Hamster.Core;
using Zerin.Engine;

namespace App.Hamster.Scripts.Core;

/// <summary>What lies on the grid. Knows nothing of the screen.</summary>
public sealed class HamsterBoard(int width, int height, IReadOnlyList<GridPiece> pieces)
{
    private readonly List<PlayedPieceData> _playedPieces = [];

    // The piece that covers a cell.
    private readonly PlayedPieceData?[,] _cells = new PlayedPieceData?[width, height];

    public event Action? BoardUpdated;

    public event Action<string, int, int>? MapStarted;

    public event Action<HamsterPiecePlacedAnalyticsData>? PiecePlaced;

    public int Width => width;

    public int Height => height;

    /// <summary>In the order in which they were laid.</summary>
    public IReadOnlyList<PlayedPieceData> PlayedPieces => _playedPieces;

    /// <summary>All kinds there are, by their ids.</summary>
    public IReadOnlyList<GridPiece> Pieces => pieces;

    public Guid MazeUuid { get; private set; }

    public bool Contains(Cell cell) => cell.X >= 0 && cell.X < width && cell.Y >= 0 && cell.Y < height;

    public PlayedPieceData? GetPieceAt(Cell cell) => Contains(cell) ? _cells[cell.X, cell.Y] : null;

    /// <param name="overwrite">Whether it may take the place of others.</param>
    public bool CanPlacePiece(int pieceId, Cell at, bool overwrite) =>
        pieceId >= 0 && pieceId < pieces.Count &&
        pieces[pieceId].Tiles.Select(tile => new Cell(at.X + tile.X, at.Y + tile.Y)).All(cell =>
            Contains(cell) && (GetPieceAt(cell) is not { } other || (overwrite && !other.Locked)));

    public bool PlacePiece(int pieceId, Cell at, string color, bool overwrite = false, bool locked = false)
    {
        if (!CanPlacePiece(pieceId, at, overwrite))
        {
            return false;
        }

        var placed = new PlayedPieceData(color, pieces[pieceId], at.X, at.Y, locked);
        foreach (var cell in CellsOf(placed))
        {
            if (GetPieceAt(cell) is { } covered)
            {
                TakeAway(covered);
            }

            _cells[cell.X, cell.Y] = placed;
        }

        _playedPieces.Add(placed);
        PiecePlaced?.Invoke(new($"{MazeUuid}", pieceId, placed.Piece.Name, color, at.X, at.Y));
        BoardUpdated?.Invoke();
        return true;
    }

    /// <returns>What lay there, if it could be taken.</returns>
    public PlayedPieceData? RemovePiece(Cell at)
    {
        if (GetPieceAt(at) is not { Locked: false } piece)
        {
            return null;
        }

        TakeAway(piece);
        BoardUpdated?.Invoke();
        return piece;
    }

    /// <summary>An empty board, and another maze.</summary>
    public void Reset()
    {
        _playedPieces.Clear();
        Array.Clear(_cells);
        MazeUuid = Dice.NewGuid();
        MapStarted?.Invoke($"{MazeUuid}", width, height);
        BoardUpdated?.Invoke();
    }

    private static IEnumerable<Cell> CellsOf(PlayedPieceData piece) => piece.Piece.Tiles.Select(tile => new Cell(piece.X + tile.X, piece.Y + tile.Y));

    private void TakeAway(PlayedPieceData piece)
    {
        _playedPieces.Remove(piece);
        foreach (var cell in CellsOf(piece).Where(cell => ReferenceEquals(GetPieceAt(cell), piece)))
        {
            _cells[cell.X, cell.Y] = null;
        }
    }
}
