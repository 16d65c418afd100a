using Zerin.Engine;

namespace Zerin.BookPlayer.V3;

/// <summary>Hands the parts of the template to its view.</summary>
public sealed class HudParts : Component
{
    public required HudLayout Landscape { get; init; }

    public required HudLayout Portrait { get; init; }
}
