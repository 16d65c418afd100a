/*
 * Gives read access to the state of a finished game and takes two kinds of change. UpdateRound and
 * UpdateStars write into that state first and notify the listeners last, so a listener that reads
 * the model finds the new values. Neither works out the stars from the results: the caller sets
 * them itself.
 */
using Zerin.Engine;
using Zerin.State;

namespace App.SpeechActivities.Scripts.ScoreScreen;

/// <summary>What the score screen shows. After a change the screen is told.</summary>
public sealed class SpeechActivitiesScoreDataModel(SpeechActivitiesScoreData data) : Model<SpeechActivitiesScoreData>(data)
{
    /// <summary>
    /// Score divides by it: results of 2, 1 and 0 give 3 / 6 = 0.5.
    /// </summary>
    private const int BestResult = 2;

    public int Stars => State.Stars;

    public IReadOnlyList<string> Words => State.Words;

    public IReadOnlyList<Sprite?> WordImages => State.WordImages;

    public IReadOnlyList<AudioClip?> WordAudios => State.WordAudios;

    public IReadOnlyList<int> RoundResults => State.RoundResults;

    public IReadOnlyList<AudioClip?> PlayerRecordings => State.PlayerRecordings;

    public bool HasMic => State.HasMic;

    public bool IsImageForReplay => State.IsImageForReplay;

    public bool ForceNoMicButtonHidden => State.ForceNoMicButtonHidden;

    public bool ForceSmileyImageShown => State.ForceSmileyImageShown;

    /// <summary>From 0 to 1.</summary>
    public float Score => State.RoundResults.Length == 0 ? 0 : State.RoundResults.Sum() / (float)(BestResult * State.RoundResults.Length);

    /// <param name="recording">Null leaves the one that is there.</param>
    public void UpdateRound(int round, int result, AudioClip? recording = null)
    {
        State.RoundResults[round] = result;
        if (recording is not null)
        {
            // Needs an array with a place for this round; the default one is empty, and writing to
            // it throws.
            State.PlayerRecordings[round] = recording;
        }

        NotifyListeners();
    }

    public void UpdateStars(int stars)
    {
        State.Stars = stars;
        NotifyListeners();
    }
}
