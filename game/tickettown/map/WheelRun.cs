using Zerin.Engine;

namespace App.TicketTown.Map;

/// <summary>Runs without getting anywhere, and now and then has to rest.</summary>
internal sealed class WheelRun : Component
{
    private const float StepsASecond = 3.2f;
    private const float RunSeconds = 5;
    private const float RestSeconds = 2;
    private const float HopHeight = 0.07f;
    private const float LeanDegrees = 9;

    private float _ground;

    protected override void OnStart() => _ground = Node.LocalPosition.Y;

    protected override void OnUpdate()
    {
        var time = (float)(Time.Now % (RunSeconds + RestSeconds));
        var step = time < RunSeconds ? MathF.Sin(time * StepsASecond * 2 * MathF.PI) : 0;
        Node.Angle = LeanDegrees * step;
        Node.LocalPosition = Node.LocalPosition with { Y = _ground + (HopHeight * MathF.Abs(step)) };
    }
}
