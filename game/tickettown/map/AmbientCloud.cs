using Zerin.Engine;

namespace App.TicketTown.Map.Scripts;

/// <summary>Never stands quite still.</summary>
public sealed class AmbientCloud : Component
{
    private const float Seconds = 3;
    private const float Strength = 0.1f;

    protected override void OnStart() =>
        Node.Shake(Seconds, new(Strength), vibrato: 1, randomness: 10, fadeOut: false).Repeated(-1);

    protected override void OnDestroy() => Tween.Kill(Node);
}
