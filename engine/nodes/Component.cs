namespace Zerin.Engine;

/// <summary>
/// One job of a node: a picture, a behaviour, a sound. <see cref="OnCreate"/> runs as soon as the node stands in an
/// active tree, <see cref="OnStart"/> before the first update.
/// </summary>
public abstract class Component
{
    private Node? _node;
    private CancellationTokenSource? _life;
    private bool _isEnabled = true;

    /// <summary>The node this component belongs to. A destroyed component keeps its last one.</summary>
    public Node Node => _node ?? throw new InvalidOperationException($"{GetType().Name} has no node yet.");

    public bool HasNode => _node is not null;

    /// <summary>False from the end of the step in which it was destroyed.</summary>
    public bool IsAlive => Phase != LifePhase.Destroyed;

    public bool Enabled
    {
        get => _isEnabled;
        set
        {
            if (_isEnabled != value && IsAlive)
            {
                _isEnabled = value;
                Life.Refresh(this);
                Picture.Changed();
            }
        }
    }

    /// <summary>Its own switch and that of its whole branch are on.</summary>
    public bool IsActive => _isEnabled && IsAlive && _node is { ActiveInTree: true };

    /// <summary>Ends with this component. Every flow it starts takes it.</summary>
    public CancellationToken Token
    {
        get
        {
            _life ??= new CancellationTokenSource();
            if (!IsAlive)
            {
                _life.Cancel();
            }

            return _life.Token;
        }
    }

    internal LifePhase Phase { get; set; } = LifePhase.New;
    internal bool IsSwitchedOn { get; set; }
    internal bool HasStarted { get; set; }
    internal bool IsEnding { get; set; }

    protected internal virtual void OnCreate() { }
    protected internal virtual void OnEnable() { }
    protected internal virtual void OnStart() { }
    protected internal virtual void OnFixedUpdate() { }
    protected internal virtual void OnUpdate() { }
    protected internal virtual void OnLateUpdate() { }
    protected internal virtual void OnDisable() { }
    protected internal virtual void OnDestroy() { }

    /// <summary>The node, which stands in the scene already, is about to hang on another one or to stand alone.</summary>
    protected internal virtual void OnParentChanging() { }
    protected internal virtual void OnParentChanged() { }

    /// <summary>The window got or lost the keyboard.</summary>
    protected internal virtual void OnFocus(bool hasFocus) { }

    /// <summary>The game is about to end; what is sent here still leaves.</summary>
    protected internal virtual void OnQuit() { }

    /// <summary>Takes this component away at the end of the step. Harmless twice.</summary>
    public void Destroy() => Game.Current.Life.DestroyLater(this);

    /// <summary>The first component of that kind on the same node.</summary>
    public T? Get<T>() where T : class => Node.Get<T>();

    internal void AttachTo(Node node)
    {
        if (_node is not null && _node != node)
        {
            throw new InvalidOperationException($"{GetType().Name} already belongs to node '{_node.Name}'.");
        }

        _node = node;
    }

    internal void EndLife()
    {
        Phase = LifePhase.Destroyed;
        if (_life is not null)
        {
            Game.Current.Context.Cancel(_life);
        }
    }
}
