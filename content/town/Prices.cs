using ContentPack.Building;

namespace ContentPack.Town;

/// <summary>What things of one kind cost. With a digit too many, a child would save for them in vain.</summary>
internal static class Prices
{
    private const int MostTimes = 2;

    /// <exception cref="SourceException">One of them is far above all others.</exception>
    public static void Check(IEnumerable<KeyValuePair<string, int>> prices, string file)
    {
        var (before, isFirst) = (0, true);
        foreach (var (name, tickets) in prices.OrderBy(static price => price.Value))
        {
            if (!isFirst && tickets > MostTimes * Math.Max(before, 1))
            {
                throw new SourceException(
                    $"content/{file}",
                    $"\"{name}\"",
                    $"it costs {tickets} tickets, and what comes next to it only {before}; a price is at most {MostTimes} times as high as the one below it");
            }

            (before, isFirst) = (tickets, false);
        }
    }
}
