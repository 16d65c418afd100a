using App.UI.Kit;
using Zerin.Engine;

namespace App.SequencingBites.Scripts.Engine;

/// <summary>The colours by which tiles and lights speak.</summary>
public static class ColorSettings
{
    public static readonly Colour LightOff = Colour.Hex("#8DB9DA");
    public static readonly Colour DefaultChipColor = Colour.Hex("#E0A25C");
    public static readonly Colour HighlightedChipColor = Palette.Sun;
    public static readonly Colour CorrectFeedbackColor = Palette.Go;
    public static readonly Colour IncorrectFeedbackColor = Palette.Coral;
}
