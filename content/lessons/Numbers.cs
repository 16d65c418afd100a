using ContentPack.Building;
using Newtonsoft.Json;

namespace ContentPack.Lessons;

/// <summary>
/// Keeps numbers.json: which number each game has. Stars are stored under it, so it stays when lessons are moved or added, and
/// is never given again. Nobody writes it by hand.
/// </summary>
public sealed class Numbers(Sources sources)
{
    private const string File = "numbers.json";
    private const int FirstNew = 100_000;
    private const int NewOnes = 900_000;

    private readonly SortedDictionary<string, int> _numbers = new(sources.Read<Dictionary<string, int>>(File), StringComparer.Ordinal);
    private readonly HashSet<string> _there = [];
    private bool _hasNew;

    /// <summary>A kind stands once in a lesson, so lesson and kind name a game.</summary>
    public int Of(string lesson, string kind)
    {
        var name = $"{lesson}/{kind}";
        _there.Add(name);
        if (!_numbers.TryGetValue(name, out var number))
        {
            // From its name: two people who each add a game at the same time get different numbers.
            number = FirstNew + (int)(Dice.Throw(0, name) % NewOnes);
            while (_numbers.ContainsValue(number))
            {
                number++;
            }

            _numbers[name] = number;
            _hasNew = true;
        }

        return number;
    }

    /// <summary>Once all games have asked for theirs: whoever renames a lesson would take the stars of all families away.</summary>
    /// <exception cref="SourceException">A game that there was is gone.</exception>
    public void CheckAllAreThere()
    {
        if (_numbers.Keys.FirstOrDefault(name => !_there.Contains(name)) is not { } gone)
        {
            return;
        }

        var lesson = gone.Split('/')[0];
        throw _there.Any(name => name.StartsWith($"{lesson}/", StringComparison.Ordinal))
            ? new SourceException($"content/{File}", $"\"{gone}\"", "the lesson has no such game any more, and children would lose its stars. If it is in another lesson now, write that one before it; if nobody is to play it again, take this line out")
            : new SourceException($"content/{File}", $"\"{lesson}\"", "there is no such lesson any more, and children would lose its stars and open its chest again. If it got another id, give it back the old one; if nobody is to play it again, take its lines out");
    }

    /// <summary>Writes down the numbers of new games.</summary>
    /// <returns>Whether there were any.</returns>
    public bool Save()
    {
        if (_hasNew)
        {
            System.IO.File.WriteAllText(sources.PathOf(File), JsonConvert.SerializeObject(_numbers, Formatting.Indented) + "\n");
        }

        return _hasNew;
    }
}
