using System.Text.RegularExpressions;
using ContentPack.Speech;

namespace ContentPack.Lessons;

/// <summary>"It's not a cat" speaks of a cat, and yet none has to be there: what is denied proves nothing.</summary>
internal static partial class Denials
{
    public static IEnumerable<string> SentencesOf(string text) => Sentence().Matches(text).Select(static sentence => sentence.Value);

    public static bool IsIn(string text) =>
        Vocabulary.WordsOf(text).Any(static word => word is "not" or "never" || word.EndsWith("n't", StringComparison.Ordinal));

    /// <summary>The sentences in which nothing is denied.</summary>
    public static string TakeOut(string text) => string.Concat(SentencesOf(text).Where(static sentence => !IsIn(sentence)));

    [GeneratedRegex("[^.!?;]+[.!?;]*")]
    private static partial Regex Sentence();
}
