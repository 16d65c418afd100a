using App.LearningPath.Scripts.Utilities;

namespace ContentPack.Rules;

/// <summary>A unit in a world that the game doesn't have could never be opened.</summary>
public sealed class WorldsAreKnown : IRule
{
    public IEnumerable<Fault> Check(FinishedPack pack) => pack.Units
        .Where(static unit => !UnitMap.Knows($"{unit["environment"]}"))
        .Select(static unit => new Fault("lessons.json", unit.Path, $"the game has no world \"{unit["environment"]}\""));
}
