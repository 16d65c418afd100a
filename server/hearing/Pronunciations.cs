using System.Text.RegularExpressions;

namespace Kivo.Hearing;

/// <summary>How the words of the course sound, also when they are said by speakers from elsewhere and by small children.</summary>
internal sealed partial class Pronunciations
{
    /// <summary>Small children like to say a word twice or three times: "Hat, hat!"</summary>
    public const int MostTimes = 3;

    private const int MostWaysOfSentence = 24;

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
    }

    /// <summary>Nothing, "a", "an", "the", "it's", "it's a", "it's an": before a single word they are always right.</summary>
    public int[][] Openings { get; }

    /// <summary>"Um", "uh", "erm", "hmm": no answer yet.</summary>
    public int[][] Hesitations { get; }

    public Word? Find(string text) => FindPart(Plain(text));

    /// <summary>The course's own words that are easily taken for this one: "ship" for "sheep".</summary>
    public IEnumerable<int[]> RivalsOf(Word word) => word.Rivals ??= [.. _words.Values
        .Where(other => !other.Right.Any(way => word.Right.Any(own => own.SequenceEqual(way))) && word.Right.Any(way => AreOneApart(other.Right[0], way)))
        .SelectMany(static other => other.Right)];

    public static int[] Repeat(int[] opening, int[] way, int times) => [.. Enumerable.Repeat((int[])[.. opening, .. way], times).SelectMany(static sounds => sounds)];

    public IEnumerable<int[]> WaysToSay(Word word, int times) => Openings.SelectMany(opening => word.Right.Select(way => Repeat(opening, way, times)));

    /// <summary>A sentence, with the place in it where the word stands that matters. None where one of its words is unknown.</summary>
    public IEnumerable<(int[] Way, Range Key)> WaysToSay(string sentence, string key)
    {
        var (parts, keyParts) = (PartsOf(sentence), PartsOf(key));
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
    }
}
