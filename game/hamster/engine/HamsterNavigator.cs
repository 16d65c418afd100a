using App.Hamster.Scripts.Core;
using Zerin.Engine;

namespace App.Hamster.Scripts.Engine;

/// <summary>
/// Leads the hamster. While there is no way to the food it looks how far it gets: to the open end of the last pipe, where
/// it hesitates and turns back.
/// </summary>
internal sealed class HamsterNavigator(HamsterPuzzleModel model, HamsterActor actor)
{
    private const float CuriousSeconds = 1;
    private const float LookSeconds = 0.9f;

    private Task _exploring = Task.CompletedTask;
    private int _changes;

    /// <summary>The child has moved a pipe.</summary>
    public void Notice() => _changes++;

    /// <summary>Goes out whenever the pipes have rested for a moment. Ends with the maze.</summary>
    public async Task Explore(Func<bool> isOver, CancellationToken ct)
    {
        var seen = 0;
        while (!isOver())
        {
            if (seen == _changes)
            {
                await Loop.NextFrame(ct);
                continue;
            }

            seen = _changes;
            await Loop.Seconds(CuriousSeconds, ct);
            if (seen == _changes && !isOver() && FindOpenEnd() is { Count: > 2 } way)
            {
                _exploring = Look(way, ct);
                await _exploring;
            }
        }
    }

    /// <summary>All the way to the food.</summary>
    public async Task FollowInfluenceMap(CancellationToken ct)
    {
        await _exploring;
        var way = new List<Cell> { model.HamsterPosition };
        for (var next = Next(way[0]); next != way[^1]; next = Next(next))
        {
            way.Add(next);
        }

        await actor.Move(way, HamsterActor.RunSpeed, ct);
        model.SetHamsterPosition(way[^1]);
    }

    private Cell Next(Cell cell) => model.InfluenceMap?.GetNextMoveCoordinates(cell) ?? cell;

    private async Task Look(IReadOnlyList<Cell> way, CancellationToken ct)
    {
        await actor.Move(way, HamsterActor.WalkSpeed, ct);
        await Loop.Seconds(LookSeconds, ct);
        await actor.Move([.. way.Reverse()], HamsterActor.RunSpeed, ct);
        actor.SetPosition(way[0]);
    }

    /// <summary>The way to the cell that is farthest from the house.</summary>
    private List<Cell> FindOpenEnd()
    {
        var home = model.HamsterPosition;
        var distances = new InfluenceMap(new WalkMap(model.HamsterBoard), home);
        var cells = model.HamsterBoard.PlayedPieces.Select(static piece => new Cell(piece.X, piece.Y));
        var way = new List<Cell> { cells.Where(distances.VerifyPointWasTouched).DefaultIfEmpty(home).MaxBy(cell => Length(distances, cell)) };
        for (var next = distances.GetNextMoveCoordinates(way[0]); next != way[^1]; next = distances.GetNextMoveCoordinates(next))
        {
            way.Add(next);
        }

        way.Reverse();
        return way;
    }

    private static int Length(InfluenceMap map, Cell cell)
    {
        var length = 0;
        for (var next = map.GetNextMoveCoordinates(cell); next != cell; next = map.GetNextMoveCoordinates(cell))
        {
            (cell, length) = (next, length + 1);
        }

        return length;
    }
}
