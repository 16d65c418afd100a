using System.Text.RegularExpressions;

namespace Kivo.Hearing;

/// <summary>How the words of the course sound, also when they are said by speakers from elsewhere and by small children.</summary>
internal sealed partial class Pronunciations
{
    /// <summary>Small children like to say a word twice or three times: "Hat, hat!"</summary>
    public const int MostTimes = 3;

    private const int MostWaysOfSentence = 24;
    private const int MostLongOpenings = 8;
    private const int FewestSoundsOfLongOpening = 4;

    // "That's a red cow" says more than "cow", and is as right.
    private static readonly string[] Pointing = ["", "it's", "it is", "that's", "that is", "this is"];
    private static readonly string[] Describing =
        ["a", "an", "a big", "a little", "a red", "a blue", "a yellow", "a green", "a black", "a white", "a brown", "a pink"];

    private readonly int[][] _longOpenings;
    private readonly Dictionary<string, Word> _words;
    private readonly Dictionary<string, Word> _small;
    private readonly Dictionary<string, int> _numbers;

    /// <param name="folder">With words.tsv, and with small-words.tsv for what is never asked for alone.</param>
    /// <param name="sounds">In the order of their numbers.</param>
    public Pronunciations(string folder, IReadOnlyList<string> sounds)
    {
        _numbers = sounds.Select(static (sound, number) => (sound, number)).ToDictionary(static pair => pair.sound, static pair => pair.number);
        _words = Read(Path.Combine(folder, "words.tsv"));
        _small = Read(Path.Combine(folder, "small-words.tsv"));
        foreach (var word in _small.Values)
        {
            word.Rivals = []; // "Five" is no answer to "How are you?", and "fine" none to "How many?".
        }

        Hesitations = [.. "M|AH|AH M|ER|ER M|HH M|HH AH M".Split('|').Select(NumbersOf)];
        Openings = [.. "|AH|AH N|DH AH|IH T S|IH T S AH|IH T S AH N".Split('|').Select(NumbersOf)];
        _longOpenings = [.. Pointing.SelectMany(static pointing => Describing.Select(thing => $"{pointing} {thing}"))
            .SelectMany(opening => WaysToSay(opening, opening)).Select(static said => said.Way).Where(static way => way.Length >= FewestSoundsOfLongOpening)];
    }

    /// <summary>Nothing, "a", "an", "the", "it's", "it's a", "it's an": before a single word they are always right.</summary>
    public int[][] Openings { get; }

    /// <summary>"Um", "uh", "erm", "hmm": no answer yet.</summary>
    public int[][] Hesitations { get; }

    public Word? Find(string text) => FindPart(Plain(text));

    /// <summary>Of the words that can be asked for.</summary>
    public int Count => _words.Count;

    /// <summary>The words that can be asked for, but for those that sound like one of these.</summary>
    public IEnumerable<(string Text, Word Word)> AllBut(IEnumerable<Word> words)
    {
        var sounds = words.SelectMany(static word => word.Right).Select(static way => string.Join(' ', way)).ToHashSet();
        return _words.Where(word => !word.Value.Right.Any(way => sounds.Contains(string.Join(' ', way)))).Select(static word => (word.Key, word.Value));
    }

    /// <summary>The course's own words that are easily taken for this one: "ship" for "sheep".</summary>
    public IEnumerable<int[]> RivalsOf(Word word) => word.Rivals ??= [.. _words.Values
        .Where(other => !other.SoundsLike(word) && word.Right.Any(way => AreOneApart(other.Right[0], way)))
        .SelectMany(static other => other.Right)];

    public static int[] Repeat(int[] opening, int[] way, int times) =>
        [.. Enumerable.Repeat((int[])[.. opening, .. way], times).SelectMany(static sounds => sounds)];

    public IEnumerable<int[]> WaysToSay(Word word, int times) => Openings.SelectMany(opening => word.Right.Select(way => Repeat(opening, way, times)));

    /// <summary>
    /// "That's a", "this is a", "it's a big" and others of which something was heard at the beginning. There, too, the word stands for
    /// itself.
    /// </summary>
    public int[][] LongOpeningsNear(Reading heard) => [.. _longOpenings
        .Select(opening => (Opening: opening, Errors: heard.ErrorsAtStart(opening)))
        .Where(static said => said.Errors < said.Opening.Length)
        .OrderBy(static said => (2 * said.Errors) - said.Opening.Length)
        .Take(MostLongOpenings)
        .Select(static said => said.Opening)];

    public static IEnumerable<(int[] Way, Range Key)> WaysToSay(int[][] openings, Word word) =>
        openings.SelectMany(opening => word.Right.Select(way => ((int[])[.. opening, .. way], opening.Length..(opening.Length + way.Length))));

    /// <summary>A sentence, with the place in it where the word stands that matters. None where one of its words is unknown.</summary>
    public IEnumerable<(int[] Way, Range Key)> WaysToSay(string sentence, string key)
    {
        var (parts, keyParts) = (PartsOf(sentence), PartsOf(key));
        if (parts.Length == 0)
        {
            return []; // "3" has no word in it.
        }

        var start = FindRow(parts, keyParts);
        IEnumerable<(int[] Way, int From, int To)> ways = [([], 0, 0)];
        foreach (var (i, part) in parts.Index())
        {
            if (FindPart(part) is not { } word)
            {
                return [];
            }

            ways = ways.SelectMany(way => word.Right.Select(sounds =>
            {
                var whole = (int[])[.. way.Way, .. sounds];
                return (whole, i <= start ? way.Way.Length : way.From, i < start + keyParts.Length ? whole.Length : way.To);
            })).Take(MostWaysOfSentence);
        }

        return ways.Select(static way => (way.Way, way.From..way.To));
    }

    /// <summary>Where one row of words stands in another; the whole of it where it doesn't.</summary>
    private static int FindRow(string[] parts, string[] row)
    {
        var start = Enumerable.Range(0, Math.Max(0, parts.Length - row.Length + 1)).FirstOrDefault(i => parts.AsSpan(i, row.Length).SequenceEqual(row), -1);
        return start < 0 ? Math.Max(0, parts.Length - row.Length) : start;
    }

    public static string Plain(string text) => string.Join(' ', PartsOf(text));

    private Word? FindPart(string plain) => _words.GetValueOrDefault(plain) ?? _small.GetValueOrDefault(plain);

    private static string[] PartsOf(string text) => [.. Parts().Matches(text.ToLowerInvariant().Replace('’', '\'')).Select(static part => part.Value)];

    /// <summary>Whether two words differ in one sound: replaced, left out or added.</summary>
    private static bool AreOneApart(int[] a, int[] b)
    {
        var (shorter, longer) = a.Length > b.Length ? (b, a) : (a, b);
        var same = shorter.AsSpan().CommonPrefixLength(longer);
        return longer.Length - shorter.Length <= 1 && same < longer.Length &&
               shorter.AsSpan(shorter.Length == longer.Length ? same + 1 : same).SequenceEqual(longer.AsSpan(same + 1));
    }

    private Dictionary<string, Word> Read(string file) => File.ReadLines(file)
        .Where(static line => !line.StartsWith('#'))
        .Select(static line => line.Split('\t'))
        .ToDictionary(static cells => cells[0], cells => new Word(WaysOf(cells[1]), WaysOf(cells.ElementAtOrDefault(2) ?? "")));

    private int[][] WaysOf(string cell) => [.. cell.Split('|', StringSplitOptions.RemoveEmptyEntries).Select(NumbersOf)];

    private int[] NumbersOf(string sounds) => [.. sounds.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(sound => _numbers[sound])];

    [GeneratedRegex("[a-z']+")]
    private static partial Regex Parts();

    internal sealed record Word(int[][] Right, int[][] Nearly)
    {
        public int[][]? Rivals { get; set; }

        /// <summary>As "sea" does like "see".</summary>
        public bool SoundsLike(Word other) => Right.Any(way => other.Right.Any(own => own.SequenceEqual(way)));
    }
}
