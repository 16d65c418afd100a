using App.Hamster.Core;

namespace App.Hamster.Scripts.Core;

/// <summary>How many steps each place of the walk map is away from the goal.</summary>
public sealed class InfluenceMap
{
    public const int Unreached = int.MaxValue;

    // When two ways are equally short, the first one is taken.
    private static readonly (int X, int Y)[] Directions = [(0, -1), (0, 1), (-1, 0), (1, 0)];

    private readonly int[,] _marks;

    public InfluenceMap(WalkMap map, Cell target)
    {
        _marks = new int[map.CharMap.GetLength(0), map.CharMap.GetLength(1)];
        for (var x = 0; x < _marks.GetLength(0); x++)
        {
            for (var y = 0; y < _marks.GetLength(1); y++)
            {
                _marks[x, y] = Unreached;
            }
        }

        Flood(map, 2 * target.X, 2 * target.Y);
    }

    /// <summary>Whether there is a way from the cell to the goal.</summary>
    public bool VerifyPointWasTouched(Cell cell) => MarkAt(2 * cell.X, 2 * cell.Y) < Unreached;

    /// <returns>The cell one step nearer to the goal; the same one when there is no way, or nothing more to go.</returns>
    public Cell GetNextMoveCoordinates(Cell current)
    {
        var (best, next) = (MarkAt(2 * current.X, 2 * current.Y), current);
        foreach (var (x, y) in best == Unreached ? [] : Directions)
        {
            // The gap between the two tells, so that nobody walks through a wall.
            if (MarkAt((2 * current.X) + x, (2 * current.Y) + y) is var mark && mark < best)
            {
                (best, next) = (mark, new Cell(current.X + x, current.Y + y));
            }
        }

        return next;
    }

    /// <summary>Of a place of the walk map.</summary>
    public int MarkAt(int x, int y) => x >= 0 && y >= 0 && x < _marks.GetLength(0) && y < _marks.GetLength(1) ? _marks[x, y] : Unreached;

    private void Flood(WalkMap map, int startX, int startY)
    {
        var open = new Queue<(int X, int Y)>();
        Visit(startX, startY, 0);
        while (open.TryDequeue(out var place))
        {
            foreach (var (x, y) in Directions)
            {
                Visit(place.X + x, place.Y + y, _marks[place.X, place.Y] + 1);
            }
        }

        void Visit(int x, int y, int mark)
        {
            if (map.IsPassable(x, y) && _marks[x, y] == Unreached)
            {
                _marks[x, y] = mark;
                open.Enqueue((x, y));
            }
        }
    }
}
