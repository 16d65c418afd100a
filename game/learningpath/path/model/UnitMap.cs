/*
 * Turns the environment labels of the server into values of Environment. Both methods read one
 * fixed table, so neither needs any preparation. A caller that isn't sure of a label asks Knows
 * first, because GetEnvironmentFromLabel throws for an unknown one instead of falling back on some
 * world.
 */
namespace App.LearningPath.Scripts.Utilities;

/// <summary>Knows which world the server means. The builder of the lessons reads it, too.</summary>
public static class UnitMap
{
    /// <summary>
    /// Labels are compared exactly, with case and ending: "japan_1" is found, "Japan_1" and "japan"
    /// are not. The value can't be worked out from the label, as "pyramids_1" gives Egypt and
    /// "serengeti_1" gives Africa. A label entered twice wouldn't fail here; the later entry would
    /// win.
    /// </summary>
    private static readonly Dictionary<string, Environment> Environments = new()
    {
        ["japan_1"] = Environment.Japan,
        ["grand_canyon_1"] = Environment.GrandCanyon,
        ["pyramids_1"] = Environment.Egypt,
        ["scotland_1"] = Environment.Scotland,
        ["serengeti_1"] = Environment.Africa,
        ["great_barrier_reef_1"] = Environment.GreatBarrierReef,
        ["redwood_1"] = Environment.RedwoodForest,
        ["peru_1"] = Environment.MachuPicchu,
        ["italy_1"] = Environment.Venice,
        ["india_1"] = Environment.TajMahal,
        ["mexico_1"] = Environment.Mexico,
        ["france_1"] = Environment.France,
        ["alaska_1"] = Environment.Alaska,
        ["amazon_1"] = Environment.Amazon,
        ["hawaii_1"] = Environment.Hawaii,
        ["canada_1"] = Environment.Canada,
        ["greece_1"] = Environment.Greece,
        ["galapagos_islands_1"] = Environment.GalapagosIslands,
        ["london_1"] = Environment.London,
        ["spain_1"] = Environment.Spain,
        ["vietnam_1"] = Environment.Vietnam,
        ["argentina_1"] = Environment.Argentina,
        ["sydney_1"] = Environment.Sydney,
        ["ireland_1"] = Environment.Ireland,
        ["los_angeles_1"] = Environment.LosAngeles,
        ["costa_rica_1"] = Environment.CostaRica,
        ["namibia_1"] = Environment.Namibia,
        ["sri_lanka_1"] = Environment.SriLanka,
        ["switzerland_1"] = Environment.Switzerland,
        ["madagascar_1"] = Environment.Madagascar,
    };

    /// <summary>
    /// A null label throws, since the dictionary takes no null key.
    /// </summary>
    public static bool Knows(string label) => Environments.ContainsKey(label);

    /// <exception cref="KeyNotFoundException">There is no such world.</exception>
    public static Environment GetEnvironmentFromLabel(string label) => Environments.TryGetValue(label, out var environment)
        ? environment
        : throw new KeyNotFoundException($"There is no world for the environment '{label}'.");
}
