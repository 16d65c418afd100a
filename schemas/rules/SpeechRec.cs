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

        if (Environment?.Host?.Audio is not { Microphone: not null } lines || (lines.Reactions is null && Game is not { Reactions.Count: > 0 }))
        {
            yield return "The host needs reactions, and something to say where there is no microphone.";
        }
    }

    public IEnumerable<NamedAsset> FindOwnAssets() => (Game?.Reactions ?? []).SelectMany(static (set, i) => (NamedAsset[])
    [
        .. NamedAssets.Each($"game.reactions[{i}].great", set.Great, AssetSort.Sound),
        .. NamedAssets.Each($"game.reactions[{i}].good", set.Good, AssetSort.Sound),
        .. NamedAssets.Each($"game.reactions[{i}].incorrect", set.Incorrect, AssetSort.Sound),
    ]);
}
