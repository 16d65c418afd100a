using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>
/// Something happens after a while of rest, and again after the next: a hint, a wave. Any touch starts the time anew. What there is
/// to do is said by a <see cref="Audio.Reminder"/>, also to a child that taps.
/// </summary>
public sealed class RestWatch : Component
{
    private float _rested;
    private int _times;

    public required float Seconds { get; init; }

    public required Action Rested { get; init; }

    /// <summary>The child touches something: a hint that is on can go.</summary>
    public Action? Touched { get; init; }

    /// <summary>Asked in each step. Where something is to be dragged, a tap may mean that the child still needs the hint.</summary>
    public Func<bool> IsTouched { get; init; } = static () => Pointer.IsHeld;

    /// <summary>How often it happens without a touch between. Nobody may be there any more.</summary>
    public int Most { get; init; } = int.MaxValue;

    /// <summary>No time passes while this is true, and it begins anew then: somebody speaks, or a popup asks something.</summary>
    public Func<bool> IsBusy { get; init; } = static () => false;

    protected override void OnUpdate()
    {
        if (IsTouched())
        {
            Restart();
            Touched?.Invoke();
        }
        else if (IsBusy())
        {
            _rested = 0;
        }
        else if (_times < Most && (_rested += Time.DeltaTime) >= Seconds)
        {
            _rested = 0;
            _times++;
            Rested();
        }
    }

    protected override void OnDisable() => Restart();

    private void Restart() => (_rested, _times) = (0, 0);
}
