using App.Hamster.Core;
using App.Hamster.Scripts.Core;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Hamster.Scripts.Engine;

/// <summary>
/// Leads the hamster through one maze. It looks at the pipes anew before each step: as soon as a way leads to its food it
/// takes it. Until then it is curious how far it gets, hesitates at the open end, and comes back.
/// </summary>
internal sealed class HamsterNavigator(HamsterPuzzleModel model, HamsterActor actor)
{
    private const float CuriousSeconds = 1;
    private const float LookSeconds = 0.9f;

    private readonly Cell _home = model.HamsterPosition;
    private Cell _here = model.HamsterPosition;

    // Each change of the pipes makes another map.
    private InfluenceMap? _seen;

    private InfluenceMap ToFood => model.InfluenceMap!; // The maze has begun.

    /// <summary>Ends when the hamster stands before its food.</summary>
    public async Task FindFood(CancellationToken ct)
    {
        _seen = ToFood;
        while (true)
        {
            var toHome = MapTo(_home);
            if (!toHome.VerifyPointWasTouched(_here))
            {
                UiSounds.Play("sound_pet_bounce");
                await actor.Leap(_home, ct);
                _here = _home;
            }
            else if (ToFood.VerifyPointWasTouched(_here))
            {
                if (!await StepBy(ToFood, HamsterActor.RunSpeed, ct))
                {
                    model.SetHamsterPosition(_here);
                    return;
                }
            }
            else if (_seen != ToFood)
            {
                await Explore(toHome, ct);
            }
            else if (!await StepBy(toHome, HamsterActor.RunSpeed, ct))
            {
                actor.SetPosition(_home);
                await Loop.Until(() => _seen != ToFood, ct);
            }
        }
    }

    /// <summary>One step on the way to the open end, or a look around when it is there.</summary>
    private async Task Explore(InfluenceMap toHome, CancellationToken ct)
    {
        if (_here == _home && !await ArePipesStill(CuriousSeconds, ct))
        {
            return;
        }

        var (pipes, end) = (ToFood, FindOpenEnd(toHome));
        if (!await StepBy(MapTo(end), HamsterActor.WalkSpeed, ct) && (end == _home || await ArePipesStill(LookSeconds, ct)))
        {
            _seen = pipes;
        }
    }

    /// <returns>Whether there was a step to go. Otherwise it stands in the middle of the goal.</returns>
    private async Task<bool> StepBy(InfluenceMap map, float speed, CancellationToken ct)
    {
        var next = map.GetNextMoveCoordinates(_here);
        if (next == _here)
        {
            await actor.Settle(_here, speed, ct);
            return false;
        }

        await actor.Step(_here, next, speed, ct);

        // The next pipe may have been taken away meanwhile.
        _here = new WalkMap(model.HamsterBoard).IsPassable(_here.X + next.X, _here.Y + next.Y) ? next : _here;
        return true;
    }

    /// <returns>Whether nobody moved a pipe for so long.</returns>
    private async Task<bool> ArePipesStill(float seconds, CancellationToken ct)
    {
        var (pipes, end) = (ToFood, Time.Now + seconds);
        await Loop.Until(() => ToFood != pipes || Time.Now >= end, ct);
        return ToFood == pipes;
    }

    private InfluenceMap MapTo(Cell goal) => new(new WalkMap(model.HamsterBoard), goal);

    /// <summary>The pipe that is farthest from the house, of those one can walk to.</summary>
    private Cell FindOpenEnd(InfluenceMap toHome) => model.HamsterBoard.PlayedPieces
        .Select(static piece => new Cell(piece.X, piece.Y)).Where(toHome.VerifyPointWasTouched)
        .DefaultIfEmpty(_home).MaxBy(cell => toHome.MarkAt(2 * cell.X, 2 * cell.Y));
}
