namespace ContentPack.Rules;

/// <summary>A child's progress is stored under the ids of paths and lessons, and its announcements by theirs.</summary>
public sealed class IdsAreUsedOnce : IRule
{
    private static readonly string[] Kinds = ["paths[*].id", "paths[*].units[*].lessons[*].id", "announcements[*].id"];

    public IEnumerable<Fault> Check(FinishedPack pack) => Kinds
        .SelectMany(kind => pack.Lessons.SelectTokens(kind).GroupBy(static id => $"{id}"))
        .Where(static same => same.Skip(1).Any())
        .Select(static same => new Fault("lessons.json", same.Last().Path, $"the id \"{same.Key}\" is taken"));
}
