using Zerin.Engine;

namespace ContentPack.Games.ReadToMe;

/// <summary>Finds out who says what on a page: <c>"I like bananas," says Kivo.</c></summary>
internal static class Quotes
{
    private static readonly string[] Friends = ["kivo", "pip", "gus", "mo"];

    /// <param name="text">Of the page.</param>
    /// <param name="present">Who stands in its picture.</param>
    /// <returns>For each word who speaks it; null for the narrator.</returns>
    public static IReadOnlyList<string?> SpeakersOf(string text, IReadOnlyList<string> present)
    {
        var speakers = new List<string?>();
        var parts = text.Split('"');
        var friends = present.Where(Friends.Contains).Distinct().ToArray();
        for (var (i, quote) = (0, 0); i < parts.Length; i++)
        {
            string? speaker = null;
            if (i % 2 == 1 && friends.Length > 0)
            {
                // Named before or after what is said; otherwise they take turns.
                speaker = NamedIn(parts.ElementAtOrDefault(i + 1)) ?? NamedIn(parts[i - 1]) ?? friends[quote % friends.Length];
                quote++;
            }

            speakers.AddRange(SpokenWord.WordsOf(parts[i]).Select(_ => speaker));
        }

        return speakers;
    }

    private static string? NamedIn(string? part) => part is null || !part.Contains("say", StringComparison.Ordinal)
        ? null
        : Friends.FirstOrDefault(friend => part.Contains(friend, StringComparison.OrdinalIgnoreCase));
}
