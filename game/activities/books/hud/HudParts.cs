using Zerin.Engine;

namespace App.Activities.Books.Hud;

/// <summary>Hands the parts of the template to its view.</summary>
public sealed class HudParts : Component
{
    public required HudLayout Landscape { get; init; }

    public required HudLayout Portrait { get; init; }
}
