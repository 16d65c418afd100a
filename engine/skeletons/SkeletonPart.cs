using System.Numerics;

namespace Zerin.Engine;

/// <summary>A picture with its place on the bone. Without a sprite, as when its page is missing, it draws nothing.</summary>
internal sealed record SkeletonPart(Sprite? Sprite, Matrix3x2 Place);
