using ContentPack.Lessons;
using ContentPack.Reading;

namespace ContentPack.Games.Understanding;

/// <summary>What a teacher offers against the right picture.</summary>
internal static class WrongPictures
{
    /// <exception cref="Building.SourceException">A child could rightly tap one of them.</exception>
    public static void Check(Placed entry, Course course, string text, Word right, IEnumerable<Word> wrong)
    {
        var isDenied = text.Contains("n't ", StringComparison.Ordinal);
        if (!isDenied && !right.IsNamedIn(text) && wrong.FirstOrDefault(word => (word with { AlsoSaid = null }).IsNamedIn(text)) is { } named)
        {
            throw entry.Mistake($"\"{text}\" has the answer \"{right.Text}\", but speaks of the {named.Text}, which would be wrong");
        }

        if (course.Alike.FindTrue(text, right, wrong) is { } other)
        {
            throw entry.Mistake($"\"{text}\" could mean the {other.Text}, too: offer another picture against the {right.Text}");
        }
    }
}
