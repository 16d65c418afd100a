using System.Numerics;

namespace Zerin.Engine;

/// <summary>Middle of a view and half of its height, in units.</summary>
internal readonly record struct ViewWish(Vector2 Place, float Size);
