using App.Hamster.Scripts.Core;
using Zerin.Engine;

namespace App.Hamster.Core;

/// <summary>
/// Chooses mazes that can be solved and suit the child: two or three pipes at first, then longer ways, and ways around the
/// houses. In the end they are shorter and longer by chance, and stay new for ever.
/// </summary>
public static class MazeGenerator
{
    private const int Drafts = 24;
    private const int FewestPipes = 2;
    private const int MazesForOnePipeMore = 2;

    // Of the longest ways there are only a few.
    private const int MostPipes = 10;

    /// <param name="previous">The maze before, which doesn't come again at once.</param>
    public static (Cell Entrance, Cell Exit) Choose(int width, int height, int mazesCompleted, (Cell Entrance, Cell Exit) previous = default)
    {
        var most = Math.Min(FewestPipes + (mazesCompleted / MazesForOnePipeMore), MostPipes);
        var wanted = Dice.IntInclusive((FewestPipes + most) / 2, most);
        return Enumerable.Range(0, Drafts)
            .Select(_ => CageCoordinatesCalculator.GenerateCageCoordinates(width, height, FewestPipes))
            .Select(cages => (Cages: cages, Pipes: CountPipes(width, height, cages.Entrance, cages.Exit)))
            .Where(draft => draft.Pipes > 0 && draft.Cages != previous)
            .DefaultIfEmpty((Cages: (new Cell(0, 0), new Cell(width - 2, 0)), Pipes: width - 4))
            .MinBy(draft => Math.Abs(draft.Pipes - wanted)).Cages;
    }

    /// <returns>The fewest pipes that join the two houses; 0 when none do.</returns>
    public static int CountPipes(int width, int height, Cell entrance, Cell exit)
    {
        // The hamster leaves its house to the right and enters the other one from the left.
        var (start, goal) = (new Cell(entrance.X + 2, entrance.Y), new Cell(exit.X - 1, exit.Y));
        var steps = new Dictionary<Cell, int>();
        var open = new Queue<Cell>();
        Visit(start, 1);
        while (open.TryDequeue(out var cell))
        {
            if (cell == goal)
            {
                return steps[cell];
            }

            foreach (var (x, y) in ((int, int)[])[(1, 0), (-1, 0), (0, 1), (0, -1)])
            {
                Visit(new(cell.X + x, cell.Y + y), steps[cell] + 1);
            }
        }

        return 0;

        void Visit(Cell cell, int step)
        {
            if (cell.X >= 0 && cell.Y >= 0 && cell.X < width && cell.Y < height && !IsIn(entrance, cell) && !IsIn(exit, cell) && steps.TryAdd(cell, step))
            {
                open.Enqueue(cell);
            }
        }
    }

    private static bool IsIn(Cell cage, Cell cell) => cell.X >= cage.X && cell.X < cage.X + 2 && cell.Y >= cage.Y && cell.Y < cage.Y + 2;
}
