namespace ContentPack.Rules;

/// <summary>A unit in a world that the game doesn't have could never be opened.</summary>
public sealed class WorldsAreKnown : IRule
{
    private static readonly HashSet<string> Worlds =
    [
        "japan_1", "grand_canyon_1", "pyramids_1", "scotland_1", "serengeti_1", "great_barrier_reef_1", "redwood_1", "peru_1",
        "italy_1", "india_1", "mexico_1", "france_1", "alaska_1", "amazon_1", "hawaii_1", "canada_1", "greece_1",
        "galapagos_islands_1", "london_1", "spain_1", "vietnam_1", "argentina_1", "sydney_1", "ireland_1", "los_angeles_1",
        "costa_rica_1", "namibia_1", "sri_lanka_1", "switzerland_1", "madagascar_1",
    ];

    public IEnumerable<Fault> Check(FinishedPack pack) => pack.Units
        .Where(static unit => !Worlds.Contains((string?)unit["environment"] ?? ""))
        .Select(static unit => new Fault("lessons.json", unit.Path, $"the game has no world \"{unit["environment"]}\""));
}
