namespace Zerin.Engine;

/// <summary>An upright strip of paper as it is seen.</summary>
/// <param name="IsBack">Which side of the paper is seen.</param>
/// <param name="Index">Which strip of that side it is, from the left.</param>
/// <param name="Place">In pixels around the node's origin, y up.</param>
/// <param name="Light">1 for the sprites' own colours, less for what lies in the shade.</param>
public readonly record struct BentStrip(bool IsBack, int Index, Rect Place, float Light);
