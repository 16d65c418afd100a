using Kivo.Rules;

[assembly: ActivityKind<LpWordTapper.GetWordTapperContentResponse>("WORD_TAPPER")]

namespace LearningPathServiceProtoLayer.WordTapper.V2;

public sealed partial class GetWordTapperContentResponse : ICheckedContent
{
    // Half of the narrowest screen. What lies beyond can't be touched.
    private const int FarthestX = 720;
    private const int FarthestY = 540;

    /// <summary>Begins the addresses of its drawings.</summary>
    public string Skin => $"word_tapper_{Environment?.EnvironmentType}".ToLowerInvariant();

    /// <summary>The parts of the place where the moles live: "garden_japan_1".</summary>
    public IEnumerable<NamedAsset> PlaceDrawings => ((string[])["bg", "fg", "hole", "hole_rim", "sign_mask"])
        .Select(part => new NamedAsset("environment.environment_type", $"{Skin}_{part}", AssetSort.Picture));

    public IEnumerable<string> FindOwnFaults()
    {
        if (Game is not { Rounds.Count: > 0 } || Game.Rounds.Any(static round => round.Phases.Count == 0))
        {
            yield return "The game needs rounds, and each round a phase.";
        }
        else if (Game.Rounds.SelectMany(static round => round.Phases).Any(static phase =>
                     phase.CorrectWord is not { Image.Length: > 0, Audio.Length: > 0 } || phase.IncorrectWords.Any(static word => word.Image.Length == 0)))
        {
            yield return "Each phase needs a correct_word with an image and an audio, and an image for each of its incorrect_words.";
        }

        if (Environment?.HolesPositions is not [{ Positions.Count: > 0 }, ..] layouts
            || layouts.Any(layout => layout.Positions.Count < layouts[0].Positions.Count))
        {
            yield return "holes_positions needs a layout, and no later one may have fewer holes than the first.";
        }

        var holes = Environment?.HolesPositions.SelectMany(static layout => layout.Positions) ?? [];
        if (holes.Any(static hole => Math.Abs(hole.XPosition) > FarthestX || Math.Abs(hole.YPosition) > FarthestY))
        {
            yield return $"Each of the holes_positions has to be on the screen: within {FarthestX} to the sides and {FarthestY} up and down from its middle.";
        }

        if (Environment?.Host is not { SecondsBeforeRepeat: > 0, Reactions: not null })
        {
            yield return "The host needs reactions, and a number of seconds_before_repeat: without a pause it would never stop.";
        }
    }

    public IEnumerable<NamedAsset> FindOwnAssets()
    {
        var host = Environment?.Host;
        return
        [
            .. PlaceDrawings,
            new("environment.host.welcome", host?.Welcome ?? "", AssetSort.Sound),
            .. NamedAssets.Each("environment.host.reactions.correct", host?.Reactions?.Correct, AssetSort.Sound),
            .. NamedAssets.Each("environment.host.reactions.incorrect", host?.Reactions?.Incorrect, AssetSort.Sound),
            .. NamedAssets.Each("environment.host.reactions.try_again", host?.Reactions?.TryAgain, AssetSort.Sound),
        ];
    }
}
