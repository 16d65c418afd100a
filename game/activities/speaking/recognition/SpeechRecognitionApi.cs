using Google.Protobuf;
using Google.Protobuf.Collections;
using Kivo.Analytics;
using Kivo.Api;

namespace App.SpeechActivities.SpeechRecognition;

/// <summary>Asks the service what it hears in a recording.</summary>
public sealed class SpeechRecognitionApi(IApi api, AnalyticService analyticService)
{
    /// <summary>Null when the service can't tell.</summary>
    public Task<LpActivity.EvaluateSpeechResponse?> CheckAudioAccuracy(string word, byte[] audio) =>
        Send(new() { TargetWord = word, Audio = ByteString.CopyFrom(audio) });

    public Task<LpActivity.EvaluateSpeechResponse?> CheckAudioAccuracy(RepeatedField<string> words, byte[] audio) =>
        Send(new() { TargetWords = { words }, Audio = ByteString.CopyFrom(audio) });

    private async Task<LpActivity.EvaluateSpeechResponse?> Send(LpActivity.EvaluateSpeechRequest request)
    {
        try
        {
            return await api.RequestProtobuf<LpActivity.EvaluateSpeechResponse>("check_audio_response", request.ToByteArray(), isCritical: false);
        }
        catch (ApiException e)
        {
            analyticService.LogException(new ApiException("CheckAudioAccuracy did not get a response.", e.ErrorCode, e));
            return null;
        }
    }
}
