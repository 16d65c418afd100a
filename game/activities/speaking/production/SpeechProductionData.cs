using App.Activities.Speaking.Recording;
using Zerin.State;

namespace App.SpeechProduction.Scripts.Core;

public sealed class SpeechProductionData : State
{
    public required IReadOnlyList<LpSpeechProduction.SpeechProductionRound> Rounds { get; init; }

    public required IReadOnlyList<LpActivityV2.StarInfo> StarInfo { get; init; }

    public required bool HasMic { get; set; }

    /// <summary>The best grade of each round: 2 is right, 1 nearly right, 0 something else.</summary>
    public required int[] RoundResults { get; init; }

    public required float[] RoundSimilarityResults { get; init; }

    public required VoiceRecording?[] PlayerRecordings { get; init; }

    public int CurrentRound { get; set; }

    /// <summary>All rounds were played. From here on each is only answered again.</summary>
    public bool IsGameCompleted { get; set; }
}
