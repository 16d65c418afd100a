namespace ContentPack.Lessons;

/// <summary>
/// words/alike.yaml: what must not be offered against each other, as both could be right. The first of a line is alike with
/// all others of it. Words that differ in one letter only count as sounding alike without being listed.
/// </summary>
public sealed record Alike(IReadOnlyList<IReadOnlyList<Word>> Pictures, IReadOnlyList<IReadOnlyList<Word>> Sounds)
{
    private readonly HashSet<(Word, Word)> _pictures = PairsOf(Pictures);
    private readonly HashSet<(Word, Word)> _sounds = PairsOf(Sounds);

    public bool ArePictures(Word one, Word other) => _pictures.Contains((one, other));

    public bool AreSounds(Word one, Word other) => _sounds.Contains((one, other)) || DifferByOneLetter(one.Text, other.Text);

    /// <summary>Whoever hears one of them can't rightly take the other.</summary>
    public bool CanBeToldApart(Word one, Word other) => !ArePictures(one, other) && !AreSounds(one, other);

    private static HashSet<(Word, Word)> PairsOf(IReadOnlyList<IReadOnlyList<Word>> lines) =>
        [.. lines.SelectMany(static line => line.SelectMany(other => new[] { (line[0], other), (other, line[0]) }))];

    private static bool DifferByOneLetter(ReadOnlySpan<char> one, ReadOnlySpan<char> other)
    {
        var start = one.CommonPrefixLength(other);
        var longest = Math.Max(one.Length, other.Length) - start;
        var (shortest, end) = (Math.Min(one.Length, other.Length) - start, 0);
        while (end < shortest && one[^(end + 1)] == other[^(end + 1)])
        {
            end++;
        }

        return longest - end <= 1;
    }
}
