namespace Zerin.Engine;

/// <summary>
/// What all controls share: it can be pointed at, pressed and switched off. A look is a component of its own that
/// follows <see cref="State"/>. On a node without a picture the whole box can be touched.
/// </summary>
public abstract class Control : Component, IPointerDown, IPointerUp, IPointerHover, IPressLost
{
    private bool _isPointed;
    private bool _isPressed;

    /// <summary>Also when it is switched while its group is off: it may look otherwise then.</summary>
    public event Action<ControlState>? StateChanged;

    public bool Interactable
    {
        get;
        set
        {
            var (isNews, before) = (field != value, State);
            field = value;
            RefreshState();
            if (isNews && State == before)
            {
                StateChanged?.Invoke(State);
            }
        }
    } = true;

    /// <summary>Its own switch and those of all canvas groups above are on.</summary>
    public bool CanBeUsed
    {
        get
        {
            for (var node = HasNode ? Node : null; node is not null; node = node.Parent)
            {
                if (node.Get<CanvasGroup>() is { Enabled: true, Interactable: false })
                {
                    return false;
                }
            }

            return Interactable;
        }
    }

    public ControlState State
    {
        get;
        private set
        {
            if (field != value)
            {
                field = value;
                StateChanged?.Invoke(value);
            }
        }
    }

    public virtual void OnPointerDown(PointerEvent e)
    {
        _isPressed = true;
        RefreshState();
    }

    public virtual void OnPointerUp(PointerEvent e) => LetGo();

    public virtual void OnPointerEnter(PointerEvent e)
    {
        _isPointed = true;
        RefreshState();
    }

    public virtual void OnPointerExit(PointerEvent e)
    {
        _isPointed = false;
        RefreshState();
    }

    void IPressLost.OnPressLost() => LetGo();

    protected internal override void OnEnable() => RefreshState();

    protected internal override void OnDisable()
    {
        _isPointed = false;
        LetGo();
    }

    protected internal void RefreshState() => State =
        !CanBeUsed ? ControlState.Disabled :
        _isPressed && _isPointed ? ControlState.Pressed :
        _isPointed ? ControlState.Pointed : ControlState.Normal;

    private void LetGo()
    {
        _isPressed = false;
        RefreshState();
    }
}
