using Kivo.Rules;

[assembly: ActivityKind<LpReadForMeaning.GetReadForMeaningContentResponse>("READ_FOR_MEANING")]

namespace LearningPathServiceProtoLayer.ReadForMeaning.V2;

public sealed partial class GetReadForMeaningContentResponse : ICheckedContent
{
    public IEnumerable<string> FindOwnFaults() => MeaningRounds.FindFaults(
        [.. (Game?.Rounds ?? []).Select(static round => (HasPrompt(round), round.CorrectWord, round.IncorrectWords.ToArray()))],
        "a picture or a text to read, and the audio of it");

    private static bool HasPrompt(ReadForMeaningRound round) => round.Prompt is { Audio.Length: > 0 } and ({ Image.Length: > 0 } or { Text.Length: > 0 });
}
