namespace App.SpeechActivities.SpeechRecognition;

/// <summary>How well a child has said what was asked for.</summary>
public sealed class SpeechScores(int accuracyScore, float similarity)
{
    /// <summary>2 is right, 1 nearly right, 0 something else.</summary>
    public int AccuracyScore = accuracyScore;

    /// <summary>For the records. 1 is best.</summary>
    public float Similarity = similarity;

    /// <summary>False where nobody could judge it. A child is never told that it was wrong then.</summary>
    public bool IsGraded { get; init; } = true;
}
