using System.Numerics;

namespace Zerin.Engine;

/// <summary>
/// A thing in a scene: a place, some components, and children that move with it. In the world one unit is 100 pixels,
/// y goes up and a larger z is further from the viewer.
/// </summary>
public class Node
{
    private static int _lastId;

    private readonly List<Component> _components = [];
    private Vector3 _localPosition;
    private Vector2 _scale = Vector2.One;
    private float _angle;
    private Matrix3x2 _toWorld;
    private float _depth;
    private bool _isPlaced;
    private bool _isActive = true;
    private bool _isEnding;

    public Node(string name = "Node", params ReadOnlySpan<Component> components)
    {
        Name = name;
        Children = new NodeList(this);
        foreach (var component in components)
        {
            Add(component);
        }
    }

    public string Name { get; set; }
    public string Tag { get; set; } = "";

    /// <summary>Chooses the cameras that see this node. "Ignore Raycast" makes its colliders deaf.</summary>
    public string Layer { get; set => Picture.Set(ref field, value); } = "Default";

    public int Id { get; } = Interlocked.Increment(ref _lastId);
    public Node? Parent { get; private set; }
    public NodeList Children { get; }
    public IReadOnlyList<Component> Components => _components;
    public int ChildCount => Children.Count;
    public bool IsAlive { get; private set; } = true;

    /// <summary>Its own switch. Off means not drawn, not updated and not touchable, with everything below.</summary>
    public bool Active
    {
        get => _isActive;
        set
        {
            if (_isActive != value && IsAlive)
            {
                _isActive = value;
                RefreshActivity();
                Picture.Changed();
            }
        }
    }

    public bool ActiveInTree { get; private set; } = true;

    /// <summary>Place among the children of the same parent; later ones are drawn over earlier ones.</summary>
    public int SiblingIndex
    {
        get => Parent?.Children.IndexOf(this) ?? 0;
        set => Parent?.Children.Move(this, value);
    }

    /// <summary>True while the root above stands in a scene.</summary>
    internal bool IsInTree { get; private set; }
    internal bool IsDying { get; set; }

    /// <summary>Place within the parent.</summary>
    public Vector3 LocalPosition
    {
        get => _localPosition;
        set => Place(ref _localPosition, value);
    }

    /// <summary>Place in the world.</summary>
    public Vector3 Position
    {
        get => new(ToWorld.Translation, Depth);
        set
        {
            var place = new Vector2(value.X, value.Y);
            LocalPosition = new((Parent?.WorldToLocal(place) ?? place) - Origin, value.Z - (Parent?.Depth ?? 0));
        }
    }

    /// <summary>Turn within the parent, in degrees against the clock.</summary>
    public float Angle
    {
        get => _angle;
        set => Place(ref _angle, value);
    }

    /// <summary>Turn in the world, in degrees against the clock.</summary>
    public float WorldAngle
    {
        get => _angle + (Parent?.WorldAngle ?? 0);
        set => Angle = value - (Parent?.WorldAngle ?? 0);
    }

    public Vector2 Scale
    {
        get => _scale;
        set => Place(ref _scale, value);
    }

    public Vector2 WorldScale => _scale * (Parent?.WorldScale ?? Vector2.One);

    /// <summary>Turns points of this node into points of the world.</summary>
    public Matrix3x2 ToWorld
    {
        get
        {
            FindPlace();
            return _toWorld;
        }
    }

    /// <summary>The z of its place in the world.</summary>
    public float Depth
    {
        get
        {
            FindPlace();
            return _depth;
        }
    }

    public Vector2 LocalToWorld(Vector2 point) => Vector2.Transform(point, ToWorld);

    public Vector2 WorldToLocal(Vector2 point) =>
        Matrix3x2.Invert(ToWorld, out var toLocal) ? Vector2.Transform(point, toLocal) : Vector2.Zero;

    /// <summary>Makes this the last child of the parent, or a root of the active scene.</summary>
    public void SetParent(Node? parent, bool keepWorld = true)
    {
        var isRootAlready = parent is null && Parent is null && IsInTree;
        if (!IsAlive || parent is { IsAlive: false } || isRootAlready)
        {
            return;
        }

        for (var above = parent; above is not null; above = above.Parent)
        {
            if (above == this)
            {
                throw new InvalidOperationException($"'{Name}' can't become a child of its own branch.");
            }
        }

        var isMove = IsInTree;
        if (isMove)
        {
            TellComponents(static component => component.OnParentChanging());
        }

        var (position, angle, scale) = (Position, WorldAngle, WorldScale);
        LeaveParent();
        Parent = parent;
        if (parent is null)
        {
            Game.Current.Scenes.AddRoot(this);
        }
        else
        {
            parent.Children.Append(this);
        }

        if (keepWorld)
        {
            Position = position;
            WorldAngle = angle;
            var above = parent?.WorldScale ?? Vector2.One;
            Scale = new(above.X == 0 ? scale.X : scale.X / above.X, above.Y == 0 ? scale.Y : scale.Y / above.Y);
        }

        MarkMoved();
        Picture.Rearranged();
        SetInTree(parent?.IsInTree ?? true);
        RefreshActivity();
        if (isMove)
        {
            TellComponents(static component => component.OnParentChanged());
        }
    }

    /// <summary>Adds a component; in an active tree it has been created when this returns.</summary>
    public T Add<T>(T component) where T : Component
    {
        component.AttachTo(this);
        _components.Add(component);
        if (IsInTree)
        {
            Life.Refresh(component);
        }

        Picture.Changed();
        return component;
    }

    public T Add<T>() where T : Component, new() => Add(new T());

    public Component Add(Type type) => Add((Component)Activator.CreateInstance(type)!); // A component type makes a component.

    /// <summary>The first component of that class or interface on this node.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in _components)
        {
            if (component is T found)
            {
                return found;
            }
        }

        return null;
    }

    /// <summary>Like <see cref="Get{T}"/>, for a component that has to be there.</summary>
    public T Need<T>() where T : class =>
        Get<T>() ?? throw new InvalidOperationException($"Node '{Name}' has no {typeof(T).Name}.");

    public IEnumerable<T> GetAll<T>() where T : class => _components.OfType<T>();

    /// <summary>
    /// Makes a node that looks like this branch, at its scale in the world and on that sorting layer, but does nothing.
    /// </summary>
    public Node CloneLook(string sortingLayer) => Likeness.Of(this, sortingLayer);

    /// <summary>Takes the node away at the end of this step. Until then it is still counted. Harmless twice.</summary>
    public void Destroy() => Game.Current.Life.DestroyLater(this);

    /// <summary>Takes the node away before this returns.</summary>
    public void DestroyNow()
    {
        if (!IsAlive || _isEnding)
        {
            return;
        }

        IsDying = true;
        _isEnding = true;
        var ended = 0;
        while (Children.Count > 0 || ended < _components.Count)
        {
            // The last callbacks may still make something, which must not live on.
            DestroyChildren();
            for (; ended < _components.Count; ended++)
            {
                Life.Destroy(_components[ended]);
            }
        }

        // Who still holds the node reads its last place, so it keeps its parent.
        FindPlace();
        LeaveParent();
        IsAlive = false;
        IsInTree = false;
        ActiveInTree = false;
        Picture.Changed();
    }

    public override string ToString() => Parent is null ? Name : $"{Parent}/{Name}";

    /// <summary>The point of the parent's space from which <see cref="LocalPosition"/> counts.</summary>
    private protected virtual Vector2 Origin => default;

    /// <summary>Where this node stands in its parent's space.</summary>
    protected virtual Matrix3x2 FindLocalPlace() =>
        Matrix3x2.CreateScale(_scale) *
        Matrix3x2.CreateRotation(_angle * MathF.PI / 180) *
        Matrix3x2.CreateTranslation(_localPosition.X, _localPosition.Y);

    /// <summary>Forgets the place in the world of this node and all below.</summary>
    protected internal void MarkMoved()
    {
        Picture.Changed();
        if (!_isPlaced)
        {
            return;
        }

        _isPlaced = false;
        for (var i = 0; i < Children.Count; i++)
        {
            Children[i].MarkMoved();
        }
    }

    internal void Remove(Component component)
    {
        Life.Destroy(component);
        _components.Remove(component);
        Picture.Changed();
    }

    internal void SetInTree(bool isInTree)
    {
        IsInTree = isInTree;
        for (var i = 0; i < Children.Count; i++)
        {
            Children[i].SetInTree(isInTree);
        }
    }

    internal void RefreshActivity()
    {
        ActiveInTree = _isActive && (Parent?.ActiveInTree ?? true);
        for (var i = 0; i < _components.Count; i++)
        {
            Life.Refresh(_components[i]);
        }

        for (var i = 0; i < Children.Count;)
        {
            var child = Children[i];
            child.RefreshActivity();
            // A callback may have taken the child away; then the next one stands in its place.
            i += i < Children.Count && Children[i] == child ? 1 : 0;
        }
    }

    private void DestroyChildren()
    {
        while (Children.Count > 0)
        {
            var last = Children[^1];
            last.DestroyNow();
            Children.Drop(last);
        }
    }

    private void TellComponents(Action<Component> callback)
    {
        for (var i = 0; i < _components.Count; i++)
        {
            if (_components[i].IsSwitchedOn)
            {
                Guard.Run(callback, _components[i], "a change of parents");
            }
        }
    }

    private void LeaveParent()
    {
        if (Parent is not null)
        {
            Parent.Children.Drop(this);
        }
        else if (IsInTree)
        {
            Game.Current.Scenes.DropRoot(this);
        }
    }

    private void Place<T>(ref T field, T value)
    {
        if (IsAlive && !EqualityComparer<T>.Default.Equals(field, value))
        {
            field = value;
            MarkMoved();
        }
    }

    private void FindPlace()
    {
        if (_isPlaced)
        {
            return;
        }

        var local = FindLocalPlace();
        _toWorld = Parent is null ? local : local * Parent.ToWorld;
        _depth = _localPosition.Z + (Parent?.Depth ?? 0);
        _isPlaced = true;
    }
}
