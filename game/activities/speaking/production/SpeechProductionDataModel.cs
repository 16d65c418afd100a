using App.Activities.Speaking.Recording;
using Zerin.State;

namespace App.SpeechProduction.Scripts.Core;

/// <summary>The questions of one show, and how well each was answered. A later try never makes a result worse.</summary>
public sealed class SpeechProductionDataModel(IReadOnlyList<LpSpeechProduction.SpeechProductionRound> rounds, IReadOnlyList<LpActivityV2.StarInfo> starInfo, bool hasMic)
    : Model<SpeechProductionData>(new SpeechProductionData
    {
        Rounds = rounds,
        StarInfo = starInfo,
        HasMic = hasMic,
        RoundResults = new int[rounds.Count],
        RoundSimilarityResults = new float[rounds.Count],
        PlayerRecordings = new VoiceRecording?[rounds.Count],
    })
{
    private const double BestGrade = 2;
    private const int StarsWithoutMic = 1;

    public IReadOnlyList<LpSpeechProduction.SpeechProductionRound> Rounds => State.Rounds;

    public int CurrentRound => State.CurrentRound;

    public LpSpeechProduction.SpeechProductionRound Round => Rounds[CurrentRound];

    public bool HasMic => State.HasMic;

    public bool IsGameCompleted => State.IsGameCompleted;

    public IReadOnlyList<int> RoundResults => State.RoundResults;

    public IReadOnlyList<float> RoundSimilarityResults => State.RoundSimilarityResults;

    public IReadOnlyList<VoiceRecording?> PlayerRecordings => State.PlayerRecordings;

    /// <summary>From 0 to 1.</summary>
    public float Score => (float)Ratio;

    /// <summary>The first step that is reached, from the highest down. The last one is the least there is.</summary>
    public int Stars => HasMic ? (State.StarInfo.FirstOrDefault(step => Ratio >= step.Minimum) ?? State.StarInfo[^1]).Stars : StarsWithoutMic;

    private double Ratio => State.RoundResults.Sum() / (BestGrade * Rounds.Count);

    public void UpdateHasMic(bool hasMic) => State.HasMic = hasMic;

    public void UpdateCurrentRound(int round) => State.CurrentRound = round;

    public void UpdateRoundResult(int round, int score, float similarityScore)
    {
        State.RoundResults[round] = Math.Max(State.RoundResults[round], score);
        State.RoundSimilarityResults[round] = MathF.Max(State.RoundSimilarityResults[round], similarityScore);
    }

    /// <summary>Silence takes no voice's place.</summary>
    public void UpdatePlayerRecordings(int round, VoiceRecording recording) =>
        State.PlayerRecordings[round] = recording.IsHeard ? recording : State.PlayerRecordings[round];

    public void UpdateIsGameCompleted(bool isGameCompleted) => State.IsGameCompleted = isGameCompleted;
}
