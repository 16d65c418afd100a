using ContentPack.Lessons;
using ContentPack.Reading;
using ContentPack.Speech;

namespace ContentPack.Games.Understanding;

/// <summary>What a teacher offers against the right picture.</summary>
internal static class WrongPictures
{
    private static readonly string[] LittleWords = ["it's", "it", "is", "they're", "they", "are", "and", "a", "an", "the", "very", "some"];

    /// <exception cref="Building.SourceException">A child could rightly tap one of them.</exception>
    public static void Check(Placed entry, Course course, string text, Word right, IReadOnlyCollection<Word> wrong)
    {
        var told = Denials.TakeOut(text);
        if (!right.IsNamedIn(told) && wrong.FirstOrDefault(word => word.IsItselfNamedIn(told)) is { } named)
        {
            throw entry.Mistake($"\"{text}\" has the answer \"{right.Text}\", but speaks of the {named.Text}, which would be wrong; offer another picture");
        }

        if (course.Alike.FindTrue(text, right, wrong) is not { } other)
        {
            return;
        }

        // "It's yellow and it can fly" tells more than the color, and perhaps enough.
        if (!course.Alike.ArePictures(other, right) && Vocabulary.WordsOf(told).Except(PictureColours.Names).Except(LittleWords).Any())
        {
            course.Doubts.Add(entry.Mistake($"could \"{text}\" mean the {other.Text}, too? Then offer another picture against the {right.Text}"));
            return;
        }

        throw entry.Mistake($"\"{text}\" could mean the {other.Text}, too: offer another picture against the {right.Text}");
    }
}
