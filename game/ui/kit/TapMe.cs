using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>Breathes after a while of rest, to say "tap me". For the one main thing of a screen.</summary>
public sealed class TapMe : Component
{
    private const float RestSeconds = 3;
    private const float BreathSeconds = 1.2f;
    private const float Most = 1.06f;

    private RestWatch? _rest;
    private Tween? _breath;

    protected override void OnCreate() => _rest = Node.Add(new RestWatch { Seconds = RestSeconds, Rested = Breathe, Touched = Stop, IsBusy = () => _breath is not null });

    protected override void OnEnable() => _rest?.Enabled = true;

    protected override void OnDisable()
    {
        _rest?.Enabled = false;
        Stop();
    }

    private void Breathe() => _breath = Node.ScaleTo(Most, BreathSeconds / 2).Eased(Ease.SineInOut).Repeated(-1, backAndForth: true);

    private void Stop()
    {
        if (_breath is not null)
        {
            _breath.Kill();
            _breath = null;
            Node.ScaleTo(1, 0.12f);
        }
    }
}
