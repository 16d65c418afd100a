using Kivo.Rules;

[assembly: ActivityKind<LpListenForMeaning.GetListenForMeaningContentResponse>("LISTEN_FOR_MEANING")]

namespace LearningPathServiceProtoLayer.ListenForMeaning.V2;

public sealed partial class GetListenForMeaningContentResponse : ICheckedContent
{
    public IEnumerable<string> FindOwnFaults() => MeaningRounds.FindFaults(
        [.. (Game?.Rounds ?? []).Select(static round => (round.Prompt is { Video.Length: > 0, Audio.Length: > 0 }, round.CorrectWord, round.IncorrectWords.ToArray()))],
        "a conversation to listen to, and a question that is heard");
}
