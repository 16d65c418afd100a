using Zerin.Engine;

namespace App.Activities.Books.Modes;

/// <summary>Hands the parts of the template to its view.</summary>
public sealed class MenuParts : Component
{
    public required MenuLayout Landscape { get; init; }

    public required MenuLayout Portrait { get; init; }
}
