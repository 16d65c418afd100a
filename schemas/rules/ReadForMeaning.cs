using Kivo.Rules;

namespace LearningPathServiceProtoLayer.ReadForMeaning.V2;

public sealed partial class GetReadForMeaningContentResponse : ICheckedContent
{
    public IEnumerable<string> FindOwnFaults() => MeaningRounds.FindFaults(
        [.. (Game?.Rounds ?? []).Select(static round => (round.Prompt is { Image.Length: > 0 } or { Text.Length: > 0 }, round.CorrectWord))],
        "a picture or a text to read");
}
