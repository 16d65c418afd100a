using SkiaSharp;

namespace Zerin.Engine;

/// <summary>What prints must have in common to go out together, and how this one lies.</summary>
/// <param name="Sheet">Where they come from.</param>
/// <param name="Filter">What changes their colours; null for none.</param>
/// <param name="IsExact">Each pixel of the sheet becomes one of the surface, so that nothing has to be smoothed.</param>
/// <param name="IsOpaque">It hides everything behind it.</param>
internal readonly record struct BatchKind(Sheet Sheet, SKColorFilter? Filter, bool IsExact, bool IsOpaque);
