using System.Text.RegularExpressions;
using ContentPack.Lessons;
using Zerin.Engine;

namespace ContentPack.Stage;

/// <summary>
/// Compares what is said in a film with what is to be seen meanwhile: the things that a line names are there, as many as it
/// says, in the colours that it tells, and who sleeps or dances does so. Questions, wishes and what is denied prove nothing.
/// </summary>
internal sealed partial class SeenAndSaid(IReadOnlyDictionary<string, Word> things)
{
    // A body has its parts with it, and the sky its weather.
    private static readonly HashSet<string> Things = ["animals", "clothes", "food", "people", "things", "vehicles"];
    private static readonly HashSet<string> Open = ["no", "not", "need", "want", "wants", "can"];
    private static readonly HashSet<string> Pointers = ["a", "an", "the", "my", "your", "his", "her", "this", "that", "hello"];
    private static readonly HashSet<string> Links = ["is", "are", "and", "very"];
    internal static readonly string[] Numbers = ["one", "two", "three", "four", "five", "six", "seven", "eight", "nine", "ten"];
    private static readonly Dictionary<string, string[]> Deeds = new() { ["sleeping"] = ["sleep", "zzz"], ["dancing"] = ["dance"] };

    private Word? _topic;

    /// <returns>What is said, but not to be seen; nothing when all is well.</returns>
    public IReadOnlyList<Missing> FindMissing(string text, IReadOnlyCollection<Sight> seen, IReadOnlyCollection<string> gestures)
    {
        var done = gestures.Concat(seen.Select(static sight => sight.Name)).ToArray();
        var missing =
            from told in Split(text)
            where !told.Any(static word => Open.Contains(word) || word.EndsWith("n't", StringComparison.Ordinal))
            from place in Enumerable.Range(0, told.Length)
            select FindDeed(told, place, seen, done) ?? FindColour(told, place, seen) ?? FindThing(told, place, text, seen);
        return [.. missing.OfType<Missing>()];
    }

    public static IReadOnlyDictionary<string, Word> FormsOf(IEnumerable<Word> words)
    {
        var forms = new Dictionary<string, Word>();
        foreach (var thing in words.Where(static word => Things.Contains(word.Category)))
        {
            foreach (var form in PluralsOf(thing.Text.ToLowerInvariant()).Prepend(thing.Text.ToLowerInvariant()))
            {
                forms.TryAdd(form, thing);
            }
        }

        return forms;
    }

    /// <summary>"Kivo is sleeping", and there he stands. Grandpa may do so at home.</summary>
    private static Missing? FindDeed(string[] told, int place, IEnumerable<Sight> seen, string[] done) =>
        Deeds.TryGetValue(told[place], out var deeds) && !deeds.Any(deed => done.Any(name => name.Contains(deed, StringComparison.Ordinal)))
            ? new($"nobody is {told[place]}", IsWrong: seen.Any(sight => told.Contains(sight.Name))) : null;

    private Missing? FindColour(string[] told, int place, IEnumerable<Sight> seen) =>
        PictureColours.Names.Contains(told[place]) && ThingBeside(told, place) is { } thing && !MayBe(told[place], SightsOf(thing, seen))
            ? new($"the {thing.Text} isn't {told[place]}", IsWrong: true) : null;

    /// <summary>What isn't there at all is missed by its name.</summary>
    private static bool MayBe(string colour, Sight[] sights) =>
        sights.Length == 0 || sights.Any(sight => sight.Colours is null || sight.Colours.Value.Contains(colour));

    private Missing? FindThing(string[] told, int place, string text, IEnumerable<Sight> seen)
    {
        if (ThingAt(told, place) is not { } thing)
        {
            return null;
        }

        _topic = thing;
        var there = SightsOf(thing, seen);
        return there.Length == 0 ? new($"no {thing.Text} is there", IsWrong: Introduction().IsMatch(string.Join(' ', told[..place])), thing)
            : AreAsMany(there, CountOf(thing, told), thing, text) ? null
            : new($"the {thing.Text} is there {there.Length} times", IsWrong: true);
    }

    /// <summary>As this clause says, or all of the line together. They may also be counted on, or stand in one drawing.</summary>
    private bool AreAsMany(Sight[] there, int count, Word thing, string text) =>
        count <= 1 || there.Length == count || there.Length == Split(text).Sum(clause => CountOf(thing, clause)) ||
        IsCountedOn(text, count) || there.Any(sight => sight.Name.Contains(Numbers[count - 1], StringComparison.Ordinal));

    /// <summary>"Hello, crab" and "Look! A crab!" belong together; all else is told between commas.</summary>
    private static IEnumerable<string[]> Split(string text) =>
        Sentence().Matches(Call().Replace(text.Replace("...", "", StringComparison.Ordinal), " "))
            .Where(static sentence => !sentence.Value.EndsWith('?')).SelectMany(static sentence => sentence.Value.Split(','))
            .Select(static clause => SpokenWord.WordsOf(clause).Select(static word => word.Trim('.', ',', '!', '"').ToLowerInvariant()).ToArray());

    /// <summary>The thing and all other drawings of it: a sleeping cat is a cat.</summary>
    private static Sight[] SightsOf(Word thing, IEnumerable<Sight> seen) =>
        [.. seen.Where(sight => sight.Name == thing.Picture || sight.Name.Split('-').Any(part => PluralsOf(thing.Text).Prepend(thing.Text).Contains(part)))];

    internal static IEnumerable<string> PluralsOf(string word) => word.EndsWith('s') ? []
        : word.EndsWith('f') ? [$"{word[..^1]}ves"]
        : word.EndsWith('y') ? [$"{word[..^1]}ies", $"{word}s"]
        : [$"{word}s", $"{word}es"];

    /// <summary>A "fly" is an animal, but birds "fly": what is one of many has a little word before it.</summary>
    private Word? ThingAt(string[] told, int place) =>
        things.TryGetValue(told[place], out var thing) && !PictureColours.Names.Contains(told[place]) &&
            (thing.Category == "food" || told[place] != thing.Text.ToLowerInvariant() || IsPointedAt(told, place)) ? thing : null;

    private static bool IsPointedAt(string[] told, int place) =>
        told[Math.Max(0, place - 4)..place].Any(static word => Pointers.Contains(word) || Numbers.Contains(word));

    /// <summary>"A red bike", "the bike is red", and after that "it's red".</summary>
    private Word? ThingBeside(string[] told, int colour)
    {
        var behind = Enumerable.Range(colour + 1, Math.Min(3, told.Length - colour - 1));
        var before = colour > 0 && Links.Contains(told[colour - 1]) ? Enumerable.Range(0, colour) : [];
        return behind.Concat(before).Select(place => ThingAt(told, place)).OfType<Word>().FirstOrDefault() ?? (told[0] is "it's" ? _topic : null);
    }

    private static bool IsCountedOn(string text, int count) => count < Numbers.Length && text.Contains(Numbers[count], StringComparison.OrdinalIgnoreCase);

    /// <summary>"One crab, two crabs" are two in the end. Where one is for you and one for me, there may be more.</summary>
    private int CountOf(Word thing, string[] told) => Enumerable.Range(0, told.Length)
        .Where(place => ThingAt(told, place) == thing).Select(place => NumberBefore(told, place)).DefaultIfEmpty(0).Max();

    private static int NumberBefore(string[] told, int place) =>
        1 + Array.IndexOf(Numbers, told[Math.Max(0, place - 3)..place].LastOrDefault(Numbers.Contains));

    [GeneratedRegex("[^.!?]+[.!?]*")]
    private static partial Regex Sentence();

    [GeneratedRegex("(?<=hello), |(?<=look)[,!] ", RegexOptions.IgnoreCase)]
    private static partial Regex Call();

    /// <summary>What stands before a thing that has to be there, as somebody points at it: "here is a", "it's my little", "hello".</summary>
    [GeneratedRegex(@"^(?:(?:look(?: at)?|here comes?|(?:here|this|that|these|those|it) (?:is|are)|(?:here|that|it)'s|they're)" +
        @"(?: (?:an?|the|my|your|his|her|this|that|one|two|three|four|five|six|seven|eight|nine|ten)(?: \w+)?)?|hello(?: \w+)?)$")]
    private static partial Regex Introduction();

    /// <param name="What">As a mistake tells it.</param>
    /// <param name="IsWrong">Whether what is to be seen proves it. Else somebody may speak of what is elsewhere: "I like cheese."</param>
    /// <param name="Thing">That isn't there at all.</param>
    internal sealed record Missing(string What, bool IsWrong, Word? Thing = null);

    /// <param name="Name">Of the drawing or the person, or what others call it.</param>
    /// <param name="Colours">Null where nobody tells them.</param>
    internal sealed record Sight(string Name, Lazy<IReadOnlySet<string>>? Colours = null);
}
