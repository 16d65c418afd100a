using System.Numerics;

namespace Zerin.Engine;

/// <summary>One thing that happened at a device, waiting for its step.</summary>
internal readonly record struct InputFact(InputKind Kind)
{
    public Vector2 At { get; init; }
    public long Finger { get; init; }
    public string Text { get; init; } = "";
    public Key Key { get; init; }
    public bool IsOn { get; init; }
}
