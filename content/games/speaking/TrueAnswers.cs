using System.Text.RegularExpressions;
using ContentPack.Lessons;

namespace ContentPack.Games.Speaking;

/// <summary>
/// What else is right, besides the answers that a world writes down. "What is it?" is decided by the picture. "What do you want?"
/// asks for the child itself, and whatever it says is true: each word of the same kind, alone and in each of the same sentences.
/// </summary>
internal static partial class TrueAnswers
{
    private const string Gap = "_";

    public static bool AreAskedFor(string question) => AsksForTheChild().IsMatch(question);

    /// <summary>Whatever its line calls the picture, and several of it, in the sentences that are written down: "a bird", "I see stars".</summary>
    public static IEnumerable<string> Naming(Word picture, IReadOnlyList<string> answers) =>
        Say([picture], answers.Select(answer => Open(answer, picture)).OfType<string>().Prepend(Gap));

    /// <param name="question">What is asked.</param>
    /// <param name="rounds">All rounds of the course that ask so, with what is written down for each.</param>
    public static IEnumerable<string> To(string question, IEnumerable<(Word Picture, IReadOnlyList<string> Answers)> rounds, Course course)
    {
        if (!AreAskedFor(question))
        {
            return [];
        }

        var (written, kinds, sentences) = (new List<string>(), new HashSet<string>(), new HashSet<string>());
        foreach (var (picture, answers) in rounds)
        {
            kinds.Add(picture.Category);
            foreach (var answer in answers)
            {
                if (Open(answer, picture) is { } sentence)
                {
                    sentences.Add(sentence);
                }
                else if (course.FindWord(answer) is { } word)
                {
                    // It stands for all of its kind.
                    kinds.Add(word.Category);
                }
                else
                {
                    written.Add(answer);
                }
            }
        }

        return Say(course.AllWords.Where(word => kinds.Contains(word.Category)), sentences)
            .Concat(written.Where(static answer => !answer.Contains(' ')).SelectMany(answer => sentences.Select(sentence => Fill(sentence, answer))))
            .Concat(written).Distinct();
    }

    private static IEnumerable<string> Say(IEnumerable<Word> words, IEnumerable<string> sentences)
    {
        var forOne = sentences.Distinct().ToArray();
        var forSeveral = forOne.Select(static sentence => Article().Replace(sentence, "")).Distinct().ToArray();
        return words.SelectMany(static word => (word.AlsoSaid ?? []).Prepend(word.Text)).SelectMany(name => forOne.Select(sentence => Fill(sentence, name))
            .Concat(WordSounds.FindPlural(name) is { } several ? forSeveral.Select(sentence => sentence.Replace(Gap, several, StringComparison.Ordinal)) : []));
    }

    /// <summary>The sentence with a gap for its word; null where that isn't in it.</summary>
    private static string? Open(string answer, Word picture) =>
        Regex.Replace(answer, $@"\b{Regex.Escape(picture.Text)}\b", Gap) is var sentence && sentence != answer ? sentence : null;

    private static string Fill(string sentence, string word)
    {
        var article = "aeiou".Contains(char.ToLowerInvariant(word[0])) ? "an " : "a ";
        return Article().Replace(sentence, article).Replace(Gap, word);
    }

    /// <summary>What it sees now, or plays in the picture, is no matter of taste. What can be seen at night, and who lives in a castle, it may know better.</summary>
    [GeneratedRegex(@"^(?!.*\b(do you see|playing)\b).*\b(you|we|lives)\b")]
    private static partial Regex AsksForTheChild();

    [GeneratedRegex(@"\ban? (?=_)")]
    private static partial Regex Article();
}
