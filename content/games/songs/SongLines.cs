namespace ContentPack.Games.Songs;

/// <summary>The lines of a song as they are shown.</summary>
internal static class SongLines
{
    // A child looks for the line before it begins to sing.
    private const float EarlySeconds = 0.25f;
    private const float LongestRestSeconds = 2;
    private const float AfterLastWordSeconds = 1.4f;

    public static IEnumerable<LpSong.Lyric> Of(IReadOnlyList<SungLine> sung)
    {
        for (var i = 0; i < sung.Count; i++)
        {
            var line = sung[i];
            var isFollowed = i + 1 < sung.Count && sung[i + 1].First - line.Last < LongestRestSeconds;
            yield return new()
            {
                Line = line.Text,
                StartTime = line.First - EarlySeconds,
                EndTime = isFollowed ? sung[i + 1].First - EarlySeconds : line.Last + AfterLastWordSeconds,
            };
        }
    }
}
