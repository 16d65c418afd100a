using Kivo.Rules;

namespace LearningPathServiceProtoLayer.PaintBy.V2;

public sealed partial class GetPaintByContentResponse : ICheckedContent
{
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

        foreach (var area in Game.PaintingAreas.Where(area => area.ColorKey < 0 || area.ColorKey >= Game.Colors.Count))
        {
            yield return $"The area '{area.Image}' has the color_key {area.ColorKey}, but there are {Game.Colors.Count} colors.";
        }
    }
}
