using SkiaSharp;

namespace Zerin.Engine;

/// <summary>How a sprite is to be drawn.</summary>
/// <param name="Tint">Multiplied with its colours.</param>
/// <param name="Filter">Changes its colours; null for none.</param>
/// <param name="IsStill">It has not moved for a while, so that it may stand on whole pixels.</param>
/// <param name="UsualScale">Pixels of the surface for one of the sprite, when nothing is enlarged.</param>
internal readonly record struct PrintLook(SKColor Tint, SKColorFilter? Filter, bool IsStill, float UsualScale);
