namespace App.UI.Landscape;

/// <summary>What drifts through the air, or the water, of a world.</summary>
public enum Air
{
    Clear,
    Petals,
    Leaves,
    Snow,
    Bubbles,
}
