namespace ContentPack.Lessons;

/// <summary>
/// words/alike.yaml: what must not be offered against each other, as both could be right. The first of a line is alike with
/// all others of it. Words that differ in one letter only count as sounding alike without being listed.
/// </summary>
public sealed record Alike(IReadOnlyList<IReadOnlyList<Word>> Pictures, IReadOnlyList<IReadOnlyList<Word>> Sounds)
{
    public bool ArePictures(Word one, Word other) => AreListed(Pictures, one, other);

    public bool AreSounds(Word one, Word other) => AreListed(Sounds, one, other) || DifferByOneLetter(one.Text, other.Text);

    private static bool AreListed(IReadOnlyList<IReadOnlyList<Word>> lines, Word one, Word other) =>
        lines.Any(line => (line[0] == one && line.Contains(other)) || (line[0] == other && line.Contains(one)));

    private static bool DifferByOneLetter(string one, string other)
    {
        var start = one.Zip(other).TakeWhile(static pair => pair.First == pair.Second).Count();
        var end = one[start..].Reverse().Zip(other[start..].Reverse()).TakeWhile(static pair => pair.First == pair.Second).Count();
        return Math.Max(one.Length, other.Length) - start - end <= 1;
    }
}
