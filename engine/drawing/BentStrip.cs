namespace Zerin.Engine;

/// <summary>An upright strip of paper as it is seen.</summary>
/// <param name="Picture">What stands on this side of the paper.</param>
/// <param name="Index">Which strip of the picture it is, from the left.</param>
/// <param name="Place">In pixels around the node's origin, y up.</param>
/// <param name="Light">1 for the picture's own colours, less for what lies in the shade.</param>
public readonly record struct BentStrip(Texture? Picture, int Index, Rect Place, float Light);
