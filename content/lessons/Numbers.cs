using ContentPack.Building;
using Newtonsoft.Json;

namespace ContentPack.Lessons;

/// <summary>
/// Keeps numbers.json: which number each game has. Stars are stored under it, so it stays when lessons are moved or added, waits
/// for a game that was let go, and is never given again. Two letters behind it tell when somebody has changed it by hand.
/// </summary>
public sealed class Numbers(Sources sources)
{
    private const string File = "numbers.json";
    private const int FirstNew = 100_000;
    private const int NewOnes = 900_000;

    private const string LetGo = " let go";

    private const string GameIsGone =
        "the lesson has no such game any more, and children would lose its stars. If it is in another lesson now, write that one before it; " +
        "if nobody is to play it any more, write \"let go\" behind its number, which then waits for it";

    private const string LessonIsGone =
        "there is no such lesson any more, and children would lose its stars and open its chest again. If it got another id, give it back the old " +
        "one; if nobody is to play it any more, write \"let go\" behind each of its numbers, which then wait for it";

    private readonly SortedDictionary<string, string> _numbers = new(sources.Read<Dictionary<string, string>>(File), StringComparer.Ordinal);
    private readonly HashSet<string> _there = [];
    private bool _hasChanged;

    /// <summary>A kind stands once in a lesson, so lesson and kind name a game.</summary>
    /// <exception cref="SourceException">The number isn't the one that the game was given.</exception>
    public int Of(string lesson, string kind)
    {
        var name = $"{lesson}/{kind}";
        _there.Add(name);
        if (!_numbers.TryGetValue(name, out var entry))
        {
            entry = Write(MakeNew(name), kind);
            (_numbers[name], _hasChanged) = (entry, true);
        }
        else if (entry.EndsWith(LetGo, StringComparison.Ordinal))
        {
            entry = entry[..^LetGo.Length]; // It is back, and so are the stars of all families.
            (_numbers[name], _hasChanged) = (entry, true);
        }

        return int.TryParse(entry.Split(' ')[0], out var number) && entry == Write(number, kind)
            ? number
            : throw Mistake(name, $"\"{entry}\" was changed by hand, and children would lose the stars of this game. " +
                "Give it back what it had; `git diff` shows it");
    }

    /// <summary>Once all games have asked for theirs: whoever renames a lesson would take the stars of all families away.</summary>
    /// <exception cref="SourceException">A game that there was is gone.</exception>
    public void CheckAllAreThere()
    {
        var namesByNumber = _numbers.GroupBy(static game => game.Value.Split(' ')[0], static game => game.Key);
        if (namesByNumber.FirstOrDefault(static names => names.Skip(1).Any()) is { } twice)
        {
            throw Mistake(twice.Last(), $"it has the number of \"{twice.First()}\", so a child's stars would count for both; give each back its own");
        }

        if (_numbers.FirstOrDefault(game => !_there.Contains(game.Key) && !game.Value.EndsWith(LetGo, StringComparison.Ordinal)).Key is not { } gone)
        {
            return;
        }

        var lesson = gone.Split('/')[0];
        throw _there.Any(name => name.StartsWith($"{lesson}/", StringComparison.Ordinal)) ? Mistake(gone, GameIsGone) : Mistake(lesson, LessonIsGone);
    }

    /// <summary>Writes down the numbers of games that are new, or back.</summary>
    /// <returns>Whether there were any.</returns>
    public bool Save()
    {
        if (_hasChanged)
        {
            System.IO.File.WriteAllText(sources.PathOf(File), JsonConvert.SerializeObject(_numbers, Formatting.Indented) + "\n");
        }

        return _hasChanged;
    }

    private static SourceException Mistake(string name, string rule) => new($"content/{File}", $"\"{name}\"", rule);

    private static string Write(int number, string kind)
    {
        var sum = Dice.Throw(number, kind);
        return $"{number} {(char)('a' + (sum % 26))}{(char)('a' + (sum / 26 % 26))}";
    }

    /// <summary>From its name: two people who each add a game at the same time give them different numbers.</summary>
    private int MakeNew(string name)
    {
        var number = FirstNew + (int)(Dice.Throw(0, name) % NewOnes);
        while (_numbers.Values.Any(entry => entry.StartsWith($"{number} ", StringComparison.Ordinal)))
        {
            number++;
        }

        return number;
    }
}
