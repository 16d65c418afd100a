namespace Zerin.Engine;

/// <summary>The picture of one cell. It is mirrored first, then turned.</summary>
public readonly record struct Tile(Sprite Sprite, int QuarterTurns = 0, bool IsMirrored = false);
