using Zerin.State;

namespace App.SpeakingPractice.Scripts.Core;

/// <summary>The words of one game, and how well each was said. A later try never makes a result worse.</summary>
public sealed class SpeakingPracticeModel(IReadOnlyList<LpActivityV2.Word> words, IReadOnlyList<LpActivityV2.StarInfo> starInfo, bool hasMic)
    : Model<SpeakingPracticeData>(new SpeakingPracticeData
    {
        Words = words,
        StarInfo = starInfo,
        HasMic = hasMic,
        RoundAnsweredCorrectly = new int[words.Count],
        SimilarityScores = new float[words.Count],
    })
{
    private const double BestGrade = 2;
    private const int StarsWithoutMic = 1;

    public IReadOnlyList<LpActivityV2.Word> Words => State.Words;

    public int WordIndex => State.WordIndex;

    public LpActivityV2.Word Word => Words[WordIndex];

    public bool HasMic => State.HasMic;

    public bool GameCompleted => State.GameCompleted;

    public IReadOnlyList<int> RoundAnsweredCorrectly => State.RoundAnsweredCorrectly;

    public IReadOnlyList<float> SimilarityScores => State.SimilarityScores;

    /// <summary>From 0 to 1.</summary>
    public float Score => (float)Ratio;

    /// <summary>Nobody has heard a child without a microphone, and it has spoken all the same.</summary>
    public int StarsEarned => HasMic
        ? State.StarInfo.Where(step => Ratio >= step.Minimum).Select(static step => step.Stars).DefaultIfEmpty().Max()
        : StarsWithoutMic;

    private double Ratio => State.RoundAnsweredCorrectly.Sum() / (BestGrade * Words.Count);

    public void UpdateHasMic(bool hasMic) => State.HasMic = hasMic;

    public void UpdateWordIndex(int wordIndex) => State.WordIndex = wordIndex;

    public void UpdateRoundScore(int roundIndex, int score, float similarityScore)
    {
        State.RoundAnsweredCorrectly[roundIndex] = Math.Max(State.RoundAnsweredCorrectly[roundIndex], score);
        State.SimilarityScores[roundIndex] = MathF.Max(State.SimilarityScores[roundIndex], similarityScore);
    }

    public void SetGameCompleted() => State.GameCompleted = true;
}
