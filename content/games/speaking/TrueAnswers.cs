using System.Text.RegularExpressions;
using ContentPack.Lessons;

namespace ContentPack.Games.Speaking;

/// <summary>
/// What else is right, besides the answers that a world writes down. "What is it?" is decided by the picture. "What do you want?"
/// asks for the child itself, and whatever it says is true: one can want, need, have and see all that there is a word for, or
/// nothing. What it wants to be is somebody, or an animal. Other questions take each word of the kinds that they show: feelings,
/// clothes, ways to go. The recogniser knows that each may stand in the same sentences.
/// </summary>
internal static partial class TrueAnswers
{
    // They come in by name, wherever somebody speaks of them.
    private const string Friends = "friends";
    private const string Animals = "animals";
    private const string Nothing = "nothing";

    public static bool AreAskedFor(string question) => AsksForTheChild().IsMatch(question);

    /// <summary>Whatever its line calls the picture, and several of it: "bird", "stars".</summary>
    public static IEnumerable<string> Naming(Word picture) =>
        NamesOf(picture).SelectMany(static name => new[] { name, WordSounds.FindPlural(name) }).OfType<string>();

    /// <param name="question">What is asked.</param>
    /// <param name="rounds">All rounds of the course that ask so, with what is written down for each.</param>
    public static IEnumerable<string> To(string question, IReadOnlyCollection<(Word Picture, IReadOnlyList<string> Answers)> rounds, Course course)
    {
        if (!AreAskedFor(question))
        {
            return [];
        }

        var isOpen = TakesEverything().IsMatch(question);
        var isToBe = question.Contains(" to be", StringComparison.Ordinal);
        var kinds = rounds.Select(static round => round.Picture.Category).Union(isToBe ? [Animals] : []).ToHashSet();
        var words = course.AllWords.Where(word => isOpen ? word.Category != Friends : kinds.Contains(word.Category));
        return rounds.SelectMany(static round => round.Answers)
            .Concat(isOpen ? [Nothing] : [])
            .Concat(words.SelectMany(word => isToBe ? NamesOf(word) : Naming(word))); // Nobody wants to be several.
    }

    private static IEnumerable<string> NamesOf(Word picture) => (picture.AlsoSaid ?? []).Prepend(picture.Text);

    /// <summary>What it sees now is no matter of taste. What can be seen at night, and who lives in a castle, it may know better.</summary>
    [GeneratedRegex(@"^(?!.*\bdo you see\b).*\b(your?|we|lives)\b")]
    private static partial Regex AsksForTheChild();

    [GeneratedRegex(@"\b(want(?! to be)|need|have|see)\b")]
    private static partial Regex TakesEverything();
}
