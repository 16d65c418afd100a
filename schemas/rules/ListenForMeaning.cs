using Kivo.Rules;

[assembly: ActivityKind<LpListenForMeaning.GetListenForMeaningContentResponse>("LISTEN_FOR_MEANING")]

namespace LearningPathServiceProtoLayer.ListenForMeaning.V2;

public sealed partial class GetListenForMeaningContentResponse : ICheckedContent
{
    public IEnumerable<string> FindOwnFaults() => MeaningRounds.FindFaults(
        [.. (Game?.Rounds ?? []).Select(static round => (HasPrompt(round), round.CorrectWord, round.IncorrectWords.ToArray()))],
        "a conversation to listen to, and a question that is heard");

    private static bool HasPrompt(ListenForMeaningRound round) => round.Prompt is { Video.Length: > 0, Audio.Length: > 0 };
}
