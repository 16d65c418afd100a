namespace App.UI.Landscape;

/// <summary>What stands on the horizon of a world.</summary>
public enum FarShape
{
    Hills,

    /// <summary>One high mountain with snow.</summary>
    Cone,

    /// <summary>A row of pointed mountains with snow.</summary>
    Peaks,
    Mesas,
    Pyramids,

    /// <summary>Round rocks under water.</summary>
    Reef,

    /// <summary>Houses of a large town.</summary>
    Town,

    /// <summary>An island in the sea.</summary>
    Island,
}
