namespace ContentPack.Rules;

/// <summary>The games take the first entry whose minimum is reached, and some the first one at once.</summary>
public sealed class StarsFallWithTheScore : IRule
{
    public IEnumerable<Fault> Check(FinishedPack pack)
    {
        foreach (var (id, activity) in pack.Activities)
        {
            var entries = activity.SelectTokens("content.activity_scoring.stars_earned[*]")
                .Select(static entry => ((double?)entry["minimum"] ?? 0, (int?)entry["stars"] ?? 0)).ToArray();
            if (entries.Length < 3 || entries[0].Item2 != 3 || !entries.SequenceEqual(entries.OrderDescending()))
            {
                yield return new($"activities/{id}.json", "stars_earned", "three or more entries, from the highest minimum and 3 stars downwards");
            }
        }
    }
}
