namespace ContentPack.Lessons;

/// <summary>What can be taken for each other by ear. Words are known by their sounds, others only by their letters.</summary>
internal static class WordSounds
{
    private const string Vowels = "AEIOU";

    // "Coconut" ends with "nut". What is shorter, such as "eye", is heard in many words.
    private const int FewestInside = 3;

    private static readonly Dictionary<string, string[][]> Known = Read();

    // Beginnings that aren't said as they are written. The last one is that of all other words.
    private static readonly (string Letters, string Sound)[] Spellings =
        [("KN", "N"), ("WR", "R"), ("WH", "W"), ("PH", "F"), ("QU", "K"), ("CH", "CH"), ("CE", "S"), ("CI", "S"), ("C", "K"), ("", "")];

    // The first that makes a word is right: leaves, but giraffes.
    private static readonly (string End, string Ends)[] Plurals =
        [("f", "ves"), ("fe", "ves"), ("y", "ies"), ("s", "ses"), ("x", "xes"), ("h", "hes"), ("o", "oes"), ("", "s")];

    /// <summary>
    /// They differ in one sound, or one ends with the other, or both begin alike up to the first vowel: a quick child taps
    /// "tiger" while it hears "tired".
    /// </summary>
    public static bool AreAlike(string one, string other) => Match(one, other, static (way, otherWay) =>
        DifferByOne(way, otherWay) || EndsWith(way, otherWay) || EndsWith(otherWay, way) || BeginningOf(way).SequenceEqual(BeginningOf(otherWay)));

    /// <summary>As the recogniser knows it; null where it knows none.</summary>
    public static string? FindPlural(string text) => Plurals.Where(plural => text.EndsWith(plural.End, StringComparison.Ordinal))
        .Select(plural => text[..^plural.End.Length] + plural.Ends).FirstOrDefault(Known.ContainsKey);

    public static bool BeginWithSameSound(string one, string other) => Match(one, other, static (way, otherWay) => way[0] == otherWay[0]);

    private static bool Match(string one, string other, Func<string[], string[], bool> match) =>
        WaysToSay(one).Any(way => WaysToSay(other).Any(otherWay => match(way, otherWay)));

    private static string[][] WaysToSay(string text) =>
        Known.GetValueOrDefault(text) ?? [[.. Respell(text.ToUpperInvariant()).Select(static letter => $"{letter}")]];

    /// <summary>A knee begins as a nose does.</summary>
    private static string Respell(string text)
    {
        var (letters, sound) = Spellings.First(spelling => text.StartsWith(spelling.Letters, StringComparison.Ordinal));
        return sound + text[letters.Length..];
    }

    private static bool EndsWith(string[] way, string[] end) =>
        end.Length >= FewestInside && way.Length > end.Length && way.AsSpan(way.Length - end.Length).SequenceEqual(end);

    private static Span<string> BeginningOf(string[] way)
    {
        var vowel = Array.FindIndex(way, static sound => Vowels.Contains(sound[0]));
        return way.AsSpan(0, Math.Min(way.Length, Math.Max(2, vowel + 1)));
    }

    private static bool DifferByOne(ReadOnlySpan<string> one, ReadOnlySpan<string> other)
    {
        var start = one.CommonPrefixLength(other);
        var (longest, shortest, end) = (Math.Max(one.Length, other.Length) - start, Math.Min(one.Length, other.Length) - start, 0);
        while (end < shortest && one[^(end + 1)] == other[^(end + 1)])
        {
            end++;
        }

        return longest - end <= 1;
    }

    private static Dictionary<string, string[][]> Read()
    {
        using var reader = new StreamReader(typeof(WordSounds).Assembly.GetManifestResourceStream("words.tsv")!); // The build puts it there.
        return reader.ReadToEnd().Split('\n').Skip(1).Select(static line => line.Split('\t')).Where(static parts => parts.Length > 1)
            .ToDictionary(
                static parts => parts[0],
                static parts => parts[1].Split('|').Select(static way => way.Split(' ')).ToArray(),
                StringComparer.OrdinalIgnoreCase);
    }
}
