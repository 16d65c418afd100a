namespace Zerin.Engine;

/// <summary>Knows all colliders, and tells them when they begin and cease to touch.</summary>
internal sealed class Overlaps
{
    private readonly List<(Collider Listener, Collider Other)> _touching = [];
    private readonly List<(Collider Listener, Collider Other)> _begun = [];
    private long _lastPicture = -1;

    /// <summary>All that are switched on, oldest first.</summary>
    public List<Collider> Colliders { get; } = [];

    public void Add(Collider collider) => Colliders.Add(collider);

    public void Remove(Collider collider)
    {
        Colliders.Remove(collider);
        EndAll(pair => pair.Listener == collider || pair.Other == collider);
    }

    public void Step()
    {
        // Whatever moves changes the picture.
        if (_lastPicture == Picture.Version)
        {
            return;
        }

        _lastPicture = Picture.Version;
        EndAll(static pair => !pair.Listener.Touches(pair.Other));
        _begun.Clear();
        for (var i = 0; i < Colliders.Count; i++)
        {
            if (Colliders[i].Get<IOverlap>() is not null)
            {
                FindNew(Colliders[i]);
            }
        }

        foreach (var (listener, other) in _begun)
        {
            if (listener.IsActive && other.IsActive)
            {
                _touching.Add((listener, other));
                Tell(listener, other, static (overlap, touched) => overlap.OnOverlapEnter(touched));
            }
        }
    }

    public List<Collider> With(Collider collider) =>
        Colliders.FindAll(other => other != collider && collider.Touches(other));

    private static void Tell(Collider listener, Collider other, Action<IOverlap, Collider> call)
    {
        var components = listener.Node.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is IOverlap overlap and Component { IsAlive: true })
            {
                Guard.Run(static told => told.call(told.overlap, told.other), (call, overlap, other), "an overlap");
            }
        }
    }

    private void FindNew(Collider listener)
    {
        var shape = listener.Shape;
        var bounds = shape.Bounds;
        for (var i = 0; i < Colliders.Count; i++)
        {
            var other = Colliders[i];
            if (other != listener && other.Shape is var otherShape && bounds.Overlaps(otherShape.Bounds) &&
                shape.Touches(otherShape) && !_touching.Contains((listener, other)))
            {
                _begun.Add((listener, other));
            }
        }
    }

    private void EndAll(Predicate<(Collider Listener, Collider Other)> isOver)
    {
        for (var i = _touching.Count - 1; i >= 0; i--)
        {
            // Whoever hears of one end may bring about others.
            if (i < _touching.Count && isOver(_touching[i]))
            {
                var (listener, other) = _touching[i];
                _touching.RemoveAt(i);
                Tell(listener, other, static (overlap, touched) => overlap.OnOverlapExit(touched));
            }
        }
    }
}
