using System.Numerics;

namespace Zerin.Engine;

/// <summary>One finger on the glass in this step.</summary>
public readonly record struct Touch(long Finger, Vector2 Position, Vector2 Delta, TouchPhase Phase);
