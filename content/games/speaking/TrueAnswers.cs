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
                var sentence = Regex.Replace(answer, $@"\b{Regex.Escape(picture.Text)}\b", Gap);
                if (sentence != answer)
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

        var words = course.AllWords.Where(word => kinds.Contains(word.Category)).SelectMany(static word => (word.AlsoSaid ?? []).Prepend(word.Text))
            .Concat(written.Where(static answer => !answer.Contains(' ')));
        return words.SelectMany(word => sentences.Select(sentence => Fill(sentence, word))).Concat(written).Distinct();
    }

    private static string Fill(string sentence, string word)
    {
        var article = "aeiou".Contains(char.ToLowerInvariant(word[0])) ? "an" : "a";
        return Article().Replace(sentence, article).Replace(Gap, word);
    }

    /// <summary>What it sees, or plays in the picture, is no matter of taste.</summary>
    [GeneratedRegex(@"\b(you|we)\b(?!.*\b(see|playing)\b)")]
    private static partial Regex AsksForTheChild();

    [GeneratedRegex(@"\ban?(?= _)")]
    private static partial Regex Article();
}
