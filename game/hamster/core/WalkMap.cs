namespace App.Hamster.Scripts.Core;

/// <summary>
/// The board at twice its fineness: every cell, and every gap between two of them, has a character. A gap can be passed
/// when the pieces on both sides open into it.
/// </summary>
public sealed class WalkMap
{
    private const char Closed = '#';
    private const char Tile = '.';
    private const char HalfOpen = '-';
    private const char Open = '+';

    private static readonly (Connections Side, int X, int Y)[] Sides =
    [
        (Connections.NW, -1, 1), (Connections.N, 0, 1), (Connections.NE, 1, 1), (Connections.W, -1, 0),
        (Connections.E, 1, 0), (Connections.SW, -1, -1), (Connections.S, 0, -1), (Connections.SE, 1, -1),
    ];

    public WalkMap(HamsterBoard board)
    {
        CharMap = new char[(2 * board.Width) - 1, (2 * board.Height) - 1];
        for (var x = 0; x < CharMap.GetLength(0); x++)
        {
            for (var y = 0; y < CharMap.GetLength(1); y++)
            {
                CharMap[x, y] = Closed;
            }
        }

        foreach (var piece in board.PlayedPieces)
        {
            foreach (var tile in piece.Piece.Tiles)
            {
                Add(tile, 2 * (piece.X + tile.X), 2 * (piece.Y + tile.Y));
            }
        }
    }

    public char[,] CharMap { get; }

    public bool IsPassable(int x, int y) =>
        x >= 0 && y >= 0 && x < CharMap.GetLength(0) && y < CharMap.GetLength(1) && CharMap[x, y] is Tile or Open;

    private void Add(HamsterTile tile, int x, int y)
    {
        if (tile.Walkable)
        {
            CharMap[x, y] = Tile;
        }

        foreach (var (side, dx, dy) in Sides.Where(side => tile.Connections.HasFlag(side.Side)))
        {
            var (gapX, gapY) = (x + dx, y + dy);
            if (gapX >= 0 && gapY >= 0 && gapX < CharMap.GetLength(0) && gapY < CharMap.GetLength(1))
            {
                CharMap[gapX, gapY] = CharMap[gapX, gapY] switch { Closed => HalfOpen, HalfOpen => Open, var other => other };
            }
        }
    }
}
