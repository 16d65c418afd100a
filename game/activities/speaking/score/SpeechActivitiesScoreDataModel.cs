using Zerin.Engine;
using Zerin.State;

namespace App.SpeechActivities.Scripts.ScoreScreen;

/// <summary>What the score screen shows. After a change the screen is told.</summary>
public sealed class SpeechActivitiesScoreDataModel(SpeechActivitiesScoreData data) : Model<SpeechActivitiesScoreData>(data)
{
    private const int BestResult = 2;

    public int Stars => State.Stars;

    public IReadOnlyList<string> Words => State.Words;

    public IReadOnlyList<Sprite?> WordImages => State.WordImages;

    public IReadOnlyList<AudioClip?> WordAudios => State.WordAudios;

    public IReadOnlyList<int> RoundResults => State.RoundResults;

    public IReadOnlyList<AudioClip?> PlayerRecordings => State.PlayerRecordings;

    public bool HasMic => State.HasMic;

    /// <summary>From 0 to 1.</summary>
    public float Score => State.RoundResults.Length == 0 ? 0 : State.RoundResults.Sum() / (float)(BestResult * State.RoundResults.Length);

    public void UpdateRound(int round, int result, AudioClip? recording)
    {
        State.RoundResults[round] = result;
        State.PlayerRecordings[round] = recording ?? State.PlayerRecordings[round];
        NotifyListeners();
    }

    public void UpdateStars(int stars)
    {
        State.Stars = stars;
        NotifyListeners();
    }
}
