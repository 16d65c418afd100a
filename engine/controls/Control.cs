namespace Zerin.Engine;

/// <summary>
/// What all controls share: it can be pointed at, pressed and switched off. A look is a component of its own that
/// follows <see cref="State"/>.
/// </summary>
public abstract class Control : Component
{
    private bool _interactable = true;
    private ControlState _state;

    public event Action<ControlState>? StateChanged;

    public bool Interactable
    {
        get => _interactable;
        set
        {
            _interactable = value;
            RefreshState();
        }
    }

    /// <summary>Its own switch and those of all canvas groups above are on.</summary>
    public bool CanBeUsed => throw new NotImplementedException();

    public ControlState State
    {
        get => _state;
        protected set
        {
            if (_state != value)
            {
                _state = value;
                StateChanged?.Invoke(value);
            }
        }
    }

    protected virtual void RefreshState() => throw new NotImplementedException();
}
