/*
 * Swings a node around the place it has when it starts: OnStart stores that place, and each update
 * sets the position afresh from the clock, so errors never add up.
 */
using System.Numerics;
using Zerin.Engine;

namespace App.LearningPath.Worlds;

/// <summary>Flies or swims around its place.</summary>
internal sealed class Hover : Component
{
    private const float Seconds = 9;

    private Vector3 _place;

    /// <summary>In units.</summary>
    public required Vector2 Reach { get; init; }

    public float Start { get; init; }

    protected override void OnStart() => _place = Node.LocalPosition;

    protected override void OnUpdate()
    {
        // A Start of 314 shifts it by about half a round.
        var turn = ((float)Time.Now * 2 * MathF.PI / Seconds) + (Start * 0.01f);
        Node.LocalPosition = _place + new Vector3(Reach.X * MathF.Sin(turn), Reach.Y * MathF.Sin(turn * 3), 0);
    }
}
