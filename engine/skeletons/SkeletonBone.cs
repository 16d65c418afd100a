using System.Numerics;

namespace Zerin.Engine;

/// <summary>A part of a figure that turns about its own origin and takes along the bones that hang on it.</summary>
internal sealed record SkeletonBone(string Name, int Parent, Vector2 At, float Angle, Vector2 Scale);
