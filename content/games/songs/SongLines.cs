using Zerin.Engine;

namespace ContentPack.Games.Songs;

/// <summary>The lines of a song, from what its recording tells.</summary>
internal static class SongLines
{
    // A child looks for the line before it begins to sing.
    private const float EarlySeconds = 0.25f;
    private const float LongestRestSeconds = 2;
    private const float AfterLastWordSeconds = 1.4f;

    public static IEnumerable<LpSong.Lyric> Of(byte[] recording)
    {
        var lines = (SpokenWord.ReadRemark(recording, "title") ?? "").Split(" / ");
        var words = SpokenWord.ReadAll(recording);
        var sung = new List<(string Text, float First, float Last)>();
        var next = 0;
        foreach (var line in lines)
        {
            var count = SpokenWord.WordsOf(line).Count();
            sung.Add((line, words[next].Second, words[next + count - 1].Second));
            next += count;
        }

        for (var i = 0; i < sung.Count; i++)
        {
            var (text, first, last) = sung[i];
            var isFollowed = i + 1 < sung.Count && sung[i + 1].First - last < LongestRestSeconds;
            yield return new()
            {
                Line = text,
                StartTime = first - EarlySeconds,
                EndTime = isFollowed ? sung[i + 1].First - EarlySeconds : last + AfterLastWordSeconds,
            };
        }
    }
}
