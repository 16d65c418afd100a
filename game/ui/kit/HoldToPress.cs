using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>Lets a button act only after it was held for a moment: a child that hits it by chance does no harm.</summary>
public sealed class HoldToPress : Component
{
    private const float HoldSeconds = 1;

    private float _heldSeconds;

    /// <summary>The hand has rested on the button for long enough.</summary>
    public event Action? Held;

    public required Button Button { get; init; }

    /// <summary>Fills up meanwhile, and is only there then.</summary>
    public required ProgressBar Progress { get; init; }

    protected override void OnUpdate()
    {
        if (Button.State != ControlState.Pressed)
        {
            _heldSeconds = 0;
            Progress.Active = false;
            return;
        }

        var before = _heldSeconds;
        _heldSeconds += Time.DeltaTime;
        Progress.Active = true;
        Progress.Share = _heldSeconds / HoldSeconds;
        if (before < HoldSeconds && _heldSeconds >= HoldSeconds)
        {
            Held?.Invoke();
        }
    }
}
