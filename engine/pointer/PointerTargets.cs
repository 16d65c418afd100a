using System.Numerics;

namespace Zerin.Engine;

/// <summary>Knows what lies under a point of the screen.</summary>
internal sealed class PointerTargets
{
    private const string DeafLayer = "Ignore Raycast";

    private readonly List<Canvas> _canvases = [];

    /// <summary>All that are switched on, oldest first.</summary>
    public List<Collider> Colliders { get; } = [];

    /// <summary>The node that the pointer touches there: a canvas element, or a collider that none covers.</summary>
    public Node? At(Vector2 pixels)
    {
        var element = ElementAt(pixels, out var canvas);
        var collider = ColliderAt(pixels);
        return collider is null || Covers(canvas, collider) ? element : collider.Node;
    }

    /// <summary>Everything that would be touched there if nothing lay before it, in the order in which it is drawn, the front first.</summary>
    public IReadOnlyList<PointerHit> AllAt(Vector2 pixels)
    {
        var nodes = new List<Node>();
        foreach (var canvas in Game.Current.Layouts.Canvases.Where(canvas => IsOpen(canvas.Node.Parent, pixels)))
        {
            Find(canvas.Node, canvas, pixels, nodes);
        }

        nodes.AddRange(Colliders.Where(collider => IsHit(collider, pixels)).Select(static collider => collider.Node));
        return
        [
            .. nodes.Select(static node => (Node: node, Order: DrawingOrder.Of(node)))
                .OrderByDescending(static hit => hit.Order)
                .Select((hit, index) => new PointerHit(hit.Node, (hit.Order.Layer << 16) + hit.Order.Order, nodes.Count - 1 - index)),
        ];
    }

    public Collider? UncoveredColliderAt(Vector2 pixels)
    {
        if (ColliderAt(pixels) is not { } collider)
        {
            return null;
        }

        ElementAt(pixels, out var canvas);
        return Covers(canvas, collider) ? null : collider;
    }

    /// <summary>The front-most canvas element that takes the pointer there.</summary>
    public Node? ElementAt(Vector2 pixels, out Canvas? canvas)
    {
        _canvases.Clear();
        _canvases.AddRange(Game.Current.Layouts.Canvases);
        _canvases.Sort(static (a, b) => DrawingOrder.Of(b).CompareTo(DrawingOrder.Of(a)));
        foreach (var candidate in _canvases)
        {
            if (IsOpen(candidate.Node.Parent, pixels) && Find(candidate.Node, candidate, pixels) is { } element)
            {
                canvas = candidate;
                return element;
            }
        }

        canvas = null;
        return null;
    }

    /// <summary>The collider nearest to the camera, among equals the one drawn last.</summary>
    public Collider? ColliderAt(Vector2 pixels)
    {
        Collider? front = null;
        foreach (var collider in Colliders)
        {
            if (IsHit(collider, pixels) && (front is null || IsInFront(collider, front)))
            {
                front = collider;
            }
        }

        return front;
    }

    /// <summary>Also where something else lies before it.</summary>
    public bool Reaches(Node node, Vector2 pixels) => IsInBox(node, pixels) || Colliders.Exists(collider => collider.Node == node && IsHit(collider, pixels));

    private static bool Covers(Canvas? canvas, Collider collider) =>
        canvas is not null && DrawingOrder.Of(canvas).CompareTo(DrawingOrder.Of(collider.Node)) > 0;

    private static Vector2 ToWorld(Camera camera, Vector2 pixels, Node node)
    {
        var point = camera.ScreenToWorld(pixels, node.Depth - camera.Node.Depth);
        return new(point.X, point.Y);
    }

    private static bool IsInFront(Collider collider, Collider other)
    {
        var byDepth = other.Node.Depth.CompareTo(collider.Node.Depth);
        return byDepth != 0
            ? byDepth > 0
            : DrawingOrder.Of(collider.Node).CompareTo(DrawingOrder.Of(other.Node)) > 0;
    }

    /// <summary>Nothing above keeps the pointer away from a canvas within a canvas.</summary>
    private static bool IsOpen(Node? node, Vector2 point) =>
        node is null || (TakesPointerBelow(node) && (!Clips(node) || IsInBox(node, point)) && IsOpen(node.Parent, point));

    private static bool TakesPointerBelow(Node node) => node.Get<CanvasGroup>() is not { Enabled: true, TakesPointer: false };

    private static bool Clips(Node node) => node.Get<Clip>() is { Enabled: true };

    private static bool IsInBox(Node node, Vector2 point) =>
        node is UiNode box && Matrix3x2.Invert(box.ToWorld, out var toBox) &&
        box.Box.Contains(Vector2.Transform(point, toBox));

    /// <param name="all">Takes what is found, and the search goes on.</param>
    private static Node? Find(Node node, Canvas canvas, Vector2 point, List<Node>? all = null)
    {
        if (!node.Active || !TakesPointerBelow(node))
        {
            return null;
        }

        // A canvas within a canvas has an order of its own and is asked by itself.
        if (node != canvas.Node && node.Get<Canvas>() is { Enabled: true })
        {
            return null;
        }

        var isInBox = IsInBox(node, point);
        if (!isInBox && Clips(node))
        {
            return null;
        }

        for (var i = node.Children.Count - 1; i >= 0; i--)
        {
            if (Find(node.Children[i], canvas, point, all) is { } below)
            {
                return below;
            }
        }

        if (!isInBox || !TakesPointer(node))
        {
            return null;
        }

        all?.Add(node);
        return all is null ? node : null;
    }

    /// <summary>A picture decides for its node. A control without one is touched wherever its box is.</summary>
    private static bool TakesPointer(Node node)
    {
        var takes = false;
        for (var i = 0; i < node.Components.Count; i++)
        {
            switch (node.Components[i])
            {
                case Renderer { Enabled: true } renderer:
                    return renderer.TakesPointer;
                case Control or ScrollView or Touchable:
                    takes |= node.Components[i].Enabled;
                    break;
            }
        }

        return takes;
    }

    private bool IsHit(Collider collider, Vector2 pixels)
    {
        var node = collider.Node;
        if (node.Layer == DeafLayer)
        {
            return false;
        }

        var cameras = Game.Current.Pictures.Cameras;
        for (var i = 0; i < cameras.Count; i++)
        {
            if (cameras[i].Sees(node) && collider.Contains(ToWorld(cameras[i], pixels, node)))
            {
                return true;
            }
        }

        return false;
    }
}
