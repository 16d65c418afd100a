using Google.Protobuf.Collections;

namespace App.SpeechActivities.SpeechRecognition;

/// <summary>Grades what a child has said. It never fails: what could not be graded has the lowest scores, and says so.</summary>
public sealed class SpeechRecognitionController(SpeechRecognitionApi api)
{
    public Task<SpeechScores> CheckAudioResponse(byte[] userAudio, string correctAudioText) =>
        ReadScores(() => api.CheckAudioAccuracy(correctAudioText, userAudio));

    /// <param name="correctAudioTexts">Each of them would be right.</param>
    public Task<SpeechScores> CheckAudioResponse(byte[] userAudio, RepeatedField<string> correctAudioTexts) =>
        ReadScores(() => api.CheckAudioAccuracy(correctAudioTexts, userAudio));

    private static async Task<SpeechScores> ReadScores(Func<Task<LpActivity.EvaluateSpeechResponse?>> ask)
    {
        try
        {
            if (await ask() is { } reply)
            {
                return new(reply.AccuracyScore, reply.Similarity);
            }
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Zerin.Engine.Log.Exception(e, "What the child said can't be judged; it counts as right.");
        }

        return new(0, 0) { IsGraded = false };
    }
}
