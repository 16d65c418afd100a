/*
 * Shows a picture on a coloured plate with a border: Init writes to two parts given at creation,
 * and a further call replaces all that the last one set.
 */
using App.UI.Kit;
using Zerin.Engine;

namespace App.ScoreScreen.Scripts;

/// <summary>A picture of the round that is only looked at.</summary>
public sealed class ScoreScreenWordSimple : Component
{
    private const float OutlineWidth = 8;

    public required Image Picture { get; init; }

    public required Plate Background { get; init; }

    public void Init(Sprite? icon, Colour outlineColour, Colour backgroundColour)
    {
        Picture.Sprite = icon;
        Background.Fill = backgroundColour;
        (Background.BorderWidth, Background.Border) = (OutlineWidth, outlineColour);
    }
}
