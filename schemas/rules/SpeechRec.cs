using Kivo.Rules;

[assembly: ActivityKind<LpSpeechRec.GetSpeechRecContentResponse>("SPEECH_REC")]

namespace LearningPathServiceProtoLayer.SpeechRec.V2;

public sealed partial class GetSpeechRecContentResponse : ICheckedContent
{
    public IEnumerable<string> FindOwnFaults()
    {
        if (Game is not { Words.Count: > 0 } || Game.Words.Any(static word => word.Text.Length == 0 || word.Image.Length == 0 || word.Audio.Length == 0))
        {
            yield return "The game needs words, each with its text, a picture and an audio.";
        }

        if (Environment?.Host?.Audio is not { Microphone: not null, Reactions: not null })
        {
            yield return "The host needs reactions, and something to say where there is no microphone.";
        }
    }
}
