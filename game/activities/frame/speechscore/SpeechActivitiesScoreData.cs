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

    /// <summary>As the child has said them; null where it said nothing. Games without a microphone have none.</summary>
    public AudioClip?[] PlayerRecordings { get; init; } = [];

    public required bool HasMic { get; init; }

    /// <summary>Where nobody speaks, a tap on the picture plays its round again, and the word has a loudspeaker of its own.</summary>
    public bool IsImageForReplay { get; init; }

    /// <summary>For games that need no microphone, and have nothing to explain.</summary>
    public bool ForceNoMicButtonHidden { get; init; }

    /// <summary>Shows how each round went although nobody has listened.</summary>
    public bool ForceSmileyImageShown { get; init; }
}
