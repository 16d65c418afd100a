using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>Breathes after a while of rest, to say "tap me". For the one main thing of a screen.</summary>
public sealed class TapMe : Component
{
    private const float RestSeconds = 3;
    private const float BreathSeconds = 1.2f;
    private const float Most = 1.06f;

    private Tween? _breath;
    private float _rested;

    protected override void OnUpdate()
    {
        if (Pointer.IsHeld)
        {
            Stop();
        }
        else if (_breath is null && (_rested += Time.DeltaTime) >= RestSeconds)
        {
            _breath = Node.ScaleTo(Most, BreathSeconds / 2).Eased(Ease.SineInOut).Repeated(-1, backAndForth: true);
        }
    }

    protected override void OnDisable() => Stop();

    private void Stop()
    {
        _rested = 0;
        if (_breath is not null)
        {
            _breath.Kill();
            _breath = null;
            Node.ScaleTo(1, 0.12f);
        }
    }
}
