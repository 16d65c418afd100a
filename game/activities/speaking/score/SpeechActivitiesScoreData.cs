using Zerin.Engine;
using Zerin.State;

namespace App.SpeechActivities.Scripts.ScoreScreen;

public sealed class SpeechActivitiesScoreData : State
{
    public int Stars { get; set; }

    /// <summary>One for each card, as are the next four.</summary>
    public required IReadOnlyList<string> Words { get; init; }

    public required IReadOnlyList<Sprite?> WordImages { get; init; }

    /// <summary>As the game says them.</summary>
    public required IReadOnlyList<AudioClip?> WordAudios { get; init; }

    /// <summary>2 is right, 1 nearly right, 0 something else.</summary>
    public required int[] RoundResults { get; init; }

    /// <summary>As the child has said them; null where it said nothing.</summary>
    public required AudioClip?[] PlayerRecordings { get; init; }

    public required bool HasMic { get; init; }
}
