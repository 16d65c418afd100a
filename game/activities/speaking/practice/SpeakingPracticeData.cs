using Zerin.State;

namespace App.SpeakingPractice.Scripts.Core;

public sealed class SpeakingPracticeData : State
{
    public required IReadOnlyList<LpActivityV2.Word> Words { get; init; }

    public required IReadOnlyList<LpActivityV2.StarInfo> StarInfo { get; init; }

    public required bool HasMic { get; set; }

    /// <summary>Of the word that is played now.</summary>
    public int WordIndex { get; set; }

    /// <summary>All words were played. From here on each is only said again.</summary>
    public bool GameCompleted { get; set; }

    /// <summary>The grade of each word: 2 is right, 1 nearly right, 0 something else.</summary>
    public required int[] RoundAnsweredCorrectly { get; init; }

    public required float[] SimilarityScores { get; init; }
}
