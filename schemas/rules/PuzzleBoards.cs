using LearningPathServiceProtoLayer.Puzzle.V2;

namespace Kivo.Rules;

/// <summary>
/// Both kinds of puzzles have the same boards. The game shows a jigsaw on three levels, takes the first board's picture as
/// the finished one, and finds pieces by their place in the list.
/// </summary>
public static class PuzzleBoards
{
    /// <summary>Of a jigsaw's levels, in their order.</summary>
    public static IReadOnlyList<(int Columns, int Rows)> Grids { get; } = [(3, 2), (4, 3), (6, 4)];

    /// <summary>Pixels of a cut-out's picture. Its pieces lie on it, and may reach over its edges: at the left and the top by less than half of it.</summary>
    public const int Width = 1620;
    public const int Height = 1215;

    /// <summary>The lines along which a jigsaw was cut; the child sees them on the empty board.</summary>
    public static string CutsOf(string picture, int level) => $"{picture}_cuts_{level}";

    /// <summary>What the child is invited with.</summary>
    public static string InvitationTo(bool isCutout) => isCutout ? OwnMedia.DragPieces : OwnMedia.PutPiecesTogether;

    internal static IEnumerable<NamedAsset> FindAssets(Game? game) => game is null or { Mode: Mode.Cutout } ? [] :
        from board in game.Boards.Index()
        where board.Item.BoardImagePath.Length > 0
        let cuts = CutsOf(game.Boards[0].BoardImagePath, board.Item.Level)
        select new NamedAsset($"game.boards[{board.Index}].board_image_path", cuts, AssetSort.Picture);

    internal static IEnumerable<string> FindFaults(Game? game)
    {
        var boards = game?.Boards.ToArray() ?? [];
        var isCutout = game?.Mode == Mode.Cutout;
        var count = isCutout ? 1 : Grids.Count;
        if (boards.Length != count)
        {
            return [$"A {(isCutout ? "cut-out" : "jigsaw")} needs {count} in boards, not {boards.Length}."];
        }

        var faults = boards.SelectMany((board, i) => FindPieceFaults(board, i + 1));
        return faults.Concat(isCutout
            ? boards[0].Pieces.Where(static piece => piece.X is <= -Width / 2 or >= Width || piece.Y is <= -Height / 2 or >= Height)
                .Select(static piece => $"Piece {piece.Id} has its place at {piece.X}, {piece.Y}, outside of the picture of {Width} x {Height}.")
            : boards.SelectMany((board, i) => FindJigsawFaults(board, i + 1, boards[0].BoardImagePath)));
    }

    private static IEnumerable<string> FindPieceFaults(Board board, int number)
    {
        if (board.Pieces.Count == 0)
        {
            yield return $"Board {number} needs pieces.";
        }

        if (board.Pieces.Where(static (piece, i) => piece.Id != i + 1).Any())
        {
            yield return $"The pieces of board {number} need to be numbered from 1 in their order.";
        }

        if (board.BoardImagePath.Length == 0 || board.Pieces.Any(static piece => piece.ImagePath.Length == 0))
        {
            yield return $"Board {number} needs a board_image_path, and each of its pieces an image_path.";
        }
    }

    private static IEnumerable<string> FindJigsawFaults(Board board, int number, string picture)
    {
        var (columns, rows) = Grids[number - 1];
        if (board.Level != number)
        {
            yield return $"Board {number} needs the level {number}, not {board.Level}.";
        }

        var cells = Enumerable.Range(0, columns * rows).Select(i => ((i % columns) + 1, (i / columns) + 1));
        if (!board.Pieces.Select(static piece => (piece.X, piece.Y)).SequenceEqual(cells))
        {
            yield return $"Board {number} needs {columns} x {rows} pieces, row by row.";
        }

        if (board.BoardImagePath != picture)
        {
            yield return $"Board {number} needs the same picture as board 1.";
        }
    }
}
