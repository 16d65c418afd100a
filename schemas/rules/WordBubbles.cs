using Kivo.Rules;

[assembly: ActivityKind<LpWordBubbles.GetWordBubblesContentResponse>("WORD_BUBBLES")]

namespace LearningPathServiceProtoLayer.WordBubbles.V2;

public sealed partial class GetWordBubblesContentResponse : ICheckedContent
{
    /// <summary>Begins the addresses of its drawings.</summary>
    public string Skin => $"word_bubbles_{Environment?.EnvironmentType}".ToLowerInvariant();

    public IEnumerable<NamedAsset> PlaceDrawings => ((string[])["bg", "bubble"])
        .Select(part => new NamedAsset("environment.environment_type", $"{Skin}_{part}", AssetSort.Picture));

    public IEnumerable<NamedAsset> FindOwnAssets() => PlaceDrawings;

    public IEnumerable<string> FindOwnFaults()
    {
        if (Environment is null)
        {
            yield return "The game needs an environment.";
        }

        if (Game is not { Rounds.Count: > 0 } || Game.Rounds.Any(static round => round.Phases.Count == 0))
        {
            yield return "The game needs rounds, and each round a phase.";
            yield break;
        }

        foreach (var phase in Game.Rounds.SelectMany(static round => round.Phases))
        {
            if (phase.CorrectWords.Count == 0)
            {
                yield return $"The phase '{phase.PhaseName}' needs correct_words: it would never end.";
            }
            else if (phase.TargetAudio.Length == 0)
            {
                yield return $"The phase '{phase.PhaseName}' needs a target_audio: nobody would know what to pop.";
            }
            else if (phase.CorrectWords.Concat(phase.IncorrectWords).Any(static word => word.Image.Length == 0))
            {
                yield return $"Each word of the phase '{phase.PhaseName}' needs an image.";
            }
        }
    }
}
