using Kivo.Rules;

[assembly: ActivityKind<LpPaintBy.GetPaintByContentResponse>("PBN")]

namespace LearningPathServiceProtoLayer.PaintBy.V2;

public sealed partial class GetPaintByContentResponse : ICheckedContent
{
    public const string TryAgain = "pbn_affirmation_try_again";

    /// <summary>Says what is to be done with an area: "Color the crab red."</summary>
    public static string TaskOf(PaintingArea area) => $"{area.Image}_task";

    public IEnumerable<NamedAsset> FindOwnAssets() =>
    [
        new("game", TryAgain, AssetSort.Sound),
        .. NamedAssets.Each("game.painting_areas", Game?.PaintingAreas.Select(TaskOf), AssetSort.Sound),
    ];

    public IEnumerable<string> FindOwnFaults()
    {
        if (Environment?.BackgroundOutline is not { Length: > 0 })
        {
            yield return "The environment needs a background_outline.";
        }

        if (Game is not { Colors.Count: > 0, PaintingAreas.Count: > 0 })
        {
            yield return "The game needs colors and painting_areas.";
            yield break;
        }

        if (Game.Colors.Any(static color => color.Audio.Length == 0) || Game.PaintingAreas.Any(static area => area.Image.Length == 0))
        {
            yield return "Each of the colors needs an audio, and each of the painting_areas an image.";
        }

        foreach (var area in Game.PaintingAreas.Where(area => area.ColorKey < 0 || area.ColorKey >= Game.Colors.Count))
        {
            yield return $"The area '{area.Image}' has the color_key {area.ColorKey}, but there are {Game.Colors.Count} colors.";
        }
    }
}
