using System.Numerics;

namespace Zerin.Engine;

/// <summary>A group that turns about its pivot, which counts in the drawing's own pixels, y down.</summary>
internal sealed record SvgBone(string Name, SvgBone? Parent, Vector2 Pivot, bool IsHidden);
