using Kivo.Rules;

[assembly: ActivityKind<LpSong.GetSongContentResponse>("SONG")]

namespace LearningPathServiceProtoLayer.Song.V2;

public sealed partial class GetSongContentResponse : ICheckedContent
{
    public IEnumerable<string> FindOwnFaults() => Game is { AudioPath.Length: > 0 } ? [] : ["The song has no recording."];
}
