using Zerin.Engine;

namespace ContentPack.Games.Songs;

/// <summary>A line of a song and when each of its words is sung, as its recording tells.</summary>
internal sealed record SungLine(string Text, IReadOnlyList<SpokenWord> Words)
{
    public float First => Words[0].Second;
    public float Last => Words[^1].Second;

    public static IReadOnlyList<SungLine> ReadAll(byte[] recording)
    {
        var words = SpokenWord.ReadAll(recording);
        var lines = new List<SungLine>();
        var next = 0;
        foreach (var line in (SpokenWord.ReadRemark(recording, "title") ?? "").Split(" / "))
        {
            var count = SpokenWord.WordsOf(line).Count();
            lines.Add(new(line, [.. words.Skip(next).Take(count)]));
            next += count;
        }

        return lines;
    }
}
