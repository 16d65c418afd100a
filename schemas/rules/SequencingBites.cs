using Kivo.Rules;

[assembly: ActivityKind<LpSequencingBites.GetSequencingBitesContentResponse>("SEQUENCING_BITES")]

namespace LearningPathServiceProtoLayer.SequencingBites.V2;

public sealed partial class GetSequencingBitesContentResponse : ICheckedContent
{
    /// <summary>Begins the addresses of all that belongs to the machine.</summary>
    public const string Machine = "sequencing_bites";

    public const string PullTheLever = "5_mixedtutorial_pull_the_lever";

    public IEnumerable<string> FindOwnFaults()
    {
        if (Game is not { Rounds.Count: > 0, Pet.ColorOptions.Count: > 0, Instructions: not null, Tutorial: not null })
        {
            return ["The game needs rounds, a pet with a color, instructions and a tutorial."];
        }

        return
        [
            .. Game.Rounds.SelectMany(static (round, number) => FindFaults($"Round {number + 1}", round.Target, round.CorrectAnswer, round.Tiles, round.Feedback)),
            .. FindFaults("The tutorial", Game.Tutorial.Target, Game.Tutorial.CorrectAnswer, Game.Tutorial.Tiles, Game.Tutorial.Feedback),
        ];
    }

    /// <summary>Names the game above its machine.</summary>
    public string TitleAddress => $"{Machine}_{Game?.Type}_bites_title".ToLowerInvariant();

    /// <summary>What all games of this kind show and play: the machine itself, its kitchen and its sounds.</summary>
    public IEnumerable<NamedAsset> MachineAssets =>
    [
        new("game.type", TitleAddress, AssetSort.Picture),
        new("game", $"{Machine}_background", AssetSort.Picture),
        .. ((string[])["machine_atlas", "machine_skeleton", "lever_atlas", "lever_skeleton", "pet_transforms"])
            .Select(static part => new NamedAsset("game", $"{Machine}_{part}", AssetSort.Text)),
        new("game", PullTheLever, AssetSort.Sound),
        .. ((string[])["background_music", "lever_pull_audio", "food_thru_tube_audio", "food_filling_audio"])
            .Select(static sound => new NamedAsset("game", $"{Machine}_{sound}", AssetSort.Sound)),
    ];

    /// <summary>The machine, and the pet that is fed with its coats.</summary>
    public IEnumerable<NamedAsset> FindOwnAssets() => Game?.Pet is not { } pet ? MachineAssets :
    [
        .. MachineAssets,
        new("game.pet.label", $"zivozaz_{pet.Label}_atlas", AssetSort.Text),
        new("game.pet.label", $"zivozaz_{pet.Label}_skeleton", AssetSort.Text),
        .. NamedAssets.Each("game.pet.color_options", pet.ColorOptions.Select(coat => $"zivozaz_{pet.Label}_{coat}"), AssetSort.Picture),
    ];

    private static IEnumerable<string> FindFaults(
        string place, LpActivityV2.Word? target, IReadOnlyCollection<string> answer, IReadOnlyCollection<Tile> tiles, Feedback? feedback)
    {
        if (target is not { Image.Length: > 0 })
        {
            yield return $"{place} needs a target with an image.";
        }

        if (answer.Count == 0 || feedback?.Correct is null)
        {
            yield return $"{place} needs a right answer and what is said after it.";
        }

        var again = (feedback?.Incorrect ?? []).Where(static wrong => wrong.ReplayRound).Select(static wrong => wrong.Tiles);
        (IReadOnlyCollection<Tile> Tiles, string When)[] offers = [(tiles, "at first"), .. again.Select(static tiles => (tiles, "after a wrong answer"))];
        foreach (var (offered, name) in offers)
        {
            if (answer.GroupBy(static text => text).Any(text => offered.Count(tile => tile.Text == text.Key) < text.Count()))
            {
                yield return $"{place} can't be solved {name}: a tile is missing.";
            }

            if (offered.Where(static tile => tile.StartPosition >= 0).Any(tile => answer.ElementAtOrDefault(tile.StartPosition) != tile.Text))
            {
                yield return $"{place} has a fixed tile in a wrong place {name}. A loose one has the start position -1.";
            }
        }
    }
}
