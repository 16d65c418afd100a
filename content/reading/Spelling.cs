namespace ContentPack.Reading;

/// <summary>Knows what somebody may have meant who wrote a name that doesn't exist.</summary>
internal static class Spelling
{
    private const int MostNames = 4;
    private const int LettersForAMistake = 4;

    /// <summary>To be added to the message: <c>; perhaps "raccoon"</c>. Nothing where no name is like it.</summary>
    public static string Hint(string text, IEnumerable<string> names)
    {
        var word = Letters(text);
        var mostMistakes = Math.Max(1, word.Length / LettersForAMistake);
        var like = names.Select(name => (Name: name, Mistakes: MistakesBetween(word, Letters(name))))
            .Where(name => name.Mistakes <= mostMistakes || IsPartOf(name.Name))
            .OrderBy(static name => name.Mistakes).ThenBy(static name => name.Name, StringComparer.Ordinal)
            .Take(MostNames).Select(static name => $"\"{name.Name}\"").ToArray();
        return word.Length > 0 && like.Length > 0 ? $"; perhaps {string.Join(" or ", like)}" : "";

        bool IsPartOf(string name) => word.Length > 2 && Letters(name).Contains(word, StringComparison.Ordinal);
    }

    /// <summary>The one that takes the fewest changes.</summary>
    public static string FindNearest(string text, IEnumerable<string> names) =>
        names.Order(StringComparer.Ordinal).MinBy(name => MistakesBetween(Letters(text), Letters(name))) ?? "";

    private static string Letters(string text) => new([.. text.ToLowerInvariant().Where(char.IsLetterOrDigit)]);

    /// <summary>How many letters are missing, too many or wrong. Letters that changed places are one mistake.</summary>
    private static int MistakesBetween(string one, string other)
    {
        if (one.Order().SequenceEqual(other.Order()))
        {
            return one == other ? 0 : 1;
        }

        var row = Enumerable.Range(0, other.Length + 1).ToArray();
        foreach (var letter in one)
        {
            var before = row[0]++;
            for (var i = 1; i <= other.Length; i++)
            {
                (before, row[i]) = (row[i], Math.Min(before + (letter == other[i - 1] ? 0 : 1), Math.Min(row[i], row[i - 1]) + 1));
            }
        }

        return row[^1];
    }
}
