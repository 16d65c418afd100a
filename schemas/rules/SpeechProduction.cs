using Kivo.Rules;

[assembly: ActivityKind<LpSpeechProduction.GetSpeechProductionContentResponse>("SPEECH_PRODUCTION")]

namespace LearningPathServiceProtoLayer.SpeechProduction.V2;

public sealed partial class GetSpeechProductionContentResponse : ICheckedContent
{
    public IEnumerable<string> FindOwnFaults()
    {
        if (Game is not { Rounds.Count: > 0 })
        {
            yield return "The show needs rounds.";
        }

        foreach (var (number, round) in (Game?.Rounds ?? []).Index())
        {
            if (round.Prompt is not { Audio.Length: > 0 } || round.CorrectWord is not { Image.Length: > 0, Audio.Length: > 0, CorrectResponses.Count: > 0 })
            {
                yield return $"Round {number + 1} needs a question that is heard, and a correct_word with its picture, its audio and what a child may answer.";
            }
        }

        if (Environment?.Host is not { Animations.Skeleton.Length: > 0, Reactions: { Correct.Count: > 0, Incorrect.Count: > 0, TryAgain.Count: > 0 } })
        {
            yield return "The show needs a host who can be seen, with reactions to right and to wrong answers and before another try.";
        }
    }
}
