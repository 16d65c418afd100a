using System.Text;
using ContentPack.Speech;

namespace ContentPack.Recorder.Voice;

/// <summary>Knows how words sound inside a sentence.</summary>
internal sealed class Pronunciation(Vocabulary vocabulary)
{
    private const string Stops = ".,!?;:…—";
    private const string Vowels = "AIOQWYaeiouæɐɑɒɔəɚɛɜɪʊʌᵊᵻ";

    private static readonly string[] Small =
    [
        "zero", "one", "two", "three", "four", "five", "six", "seven", "eight", "nine", "ten", "eleven", "twelve", "thirteen",
        "fourteen", "fifteen", "sixteen", "seventeen", "eighteen", "nineteen",
    ];

    private static readonly string[] Tens = ["twenty", "thirty", "forty", "fifty", "sixty", "seventy", "eighty", "ninety"];

    public static int SyllablesOf(string sounds) => sounds.Count(Vowels.Contains);

    /// <exception cref="Building.SourceException">A word is unknown.</exception>
    public SoundedText Read(string text)
    {
        var words = new List<SoundedWord>();
        var written = text.Replace("...", "…", StringComparison.Ordinal).Split(' ', StringSplitOptions.RemoveEmptyEntries);
        for (var i = written.Length - 1; i >= 0; i--)
        {
            // From the end: some small words depend on the next one.
            var isWord = written[i].Any(char.IsLetterOrDigit);
            var next = words.FirstOrDefault(static word => word.IsWord)?.Sounds ?? "";
            var isLetter = i > 0 && written[i].TrimEnd('.', '!', '?') == "A" && char.IsLetter(written[i - 1][^1]);
            var sounds = !isWord ? "" : isLetter ? "ˈA" : string.Join(' ', PartsOf(written[i]).Select(part => SoundsOf(part, next, text)));
            words.Insert(0, new SoundedWord(sounds, isWord, string.Concat(written[i].Where(Stops.Contains))));
        }

        if (words.Count(static word => word.IsWord) == 1)
        {
            words = [.. words.Select(static word => word with { Sounds = Stress(word.Sounds) })];
        }

        return Join(words);
    }

    private static SoundedText Join(List<SoundedWord> words)
    {
        var sounds = new StringBuilder();
        var beginnings = new List<int>();
        foreach (var word in words)
        {
            if (sounds.Length > 0 && word.IsWord)
            {
                sounds.Append(' ');
            }

            if (word.IsWord)
            {
                beginnings.Add(sounds.Length);
            }

            // Dots before the first word would be heard as a breath.
            sounds.Append(word.Sounds).Append(beginnings.Count > 0 ? word.Stops : "");
        }

        return new SoundedText(sounds.ToString(), beginnings);
    }

    /// <summary>A small word that stands alone is said as clearly as any other.</summary>
    private static string Stress(string sounds)
    {
        if (sounds.Contains('ˈ'))
        {
            return sounds;
        }

        var plain = sounds.Replace("ˌ", "", StringComparison.Ordinal);
        return plain == "ɐ" ? "ˈA" : plain.IndexOfAny(Vowels.ToCharArray()) is >= 0 and var vowel ? plain.Insert(vowel, "ˈ") : plain;
    }

    private static IEnumerable<string> PartsOf(string written) =>
        Vocabulary.WordsOf(written).SelectMany(static part => int.TryParse(part, out var number) ? InWords(number) : [part]);

    private static IEnumerable<string> InWords(int number) => number switch
    {
        < 20 => [Small[number]],
        < 100 => number % 10 == 0 ? [Tens[(number / 10) - 2]] : [Tens[(number / 10) - 2], Small[number % 10]],
        _ => [.. InWords(number / 100), "hundred", .. number % 100 == 0 ? [] : InWords(number % 100)],
    };

    private string SoundsOf(string word, string next, string text)
    {
        var beforeVowel = next.TrimStart('ˈ', 'ˌ') is [var first, ..] && Vowels.Contains(first);
        return (word, beforeVowel) switch
        {
            ("the", true) => "ði",
            ("to", true) => "tʊ",
            _ => vocabulary.SoundsOf(word, text),
        };
    }

    private sealed record SoundedWord(string Sounds, bool IsWord, string Stops);
}
