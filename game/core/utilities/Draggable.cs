using System.Numerics;
using Zerin.Engine;

namespace App.Utilities;

/// <summary>Lets a thing of the world be moved with the finger: its middle follows the pointer.</summary>
public sealed class Draggable : Component
{
    private Collider? _objectCollider;
    private bool _isDragging;

    public event Action? OnBeginDrag;

    public event Action? OnDrag;

    public event Action? OnEndDrag;

    /// <summary>Its size keeps the thing inside the view.</summary>
    public required SpriteRenderer Renderer { get; init; }

    public bool ConfineInCameraView { get; init; } = true;

    /// <summary>Switched off it rests, also in the middle of a drag.</summary>
    public bool IsDraggable { get; set; }

    protected override void OnStart() => _objectCollider = Get<Collider>();

    protected override void OnUpdate()
    {
        if (!IsDraggable)
        {
            return;
        }

        if (Pointer.WentDown && !_isDragging && _objectCollider is not null && Pointer.ColliderAt(Pointer.Position) == _objectCollider)
        {
            _isDragging = true;
            OnBeginDrag?.Invoke();
        }

        // The button may have gone up while the thing rested: then it stays where it is.
        if (_isDragging && (Pointer.IsHeld || Pointer.WentUp))
        {
            Follow();
            OnDrag?.Invoke();
        }

        if (_isDragging && (!Pointer.IsHeld || Pointer.WentUp))
        {
            _isDragging = false;
            OnEndDrag?.Invoke();
        }
    }

    protected override void OnDestroy()
    {
        OnBeginDrag = null;
        OnDrag = null;
        OnEndDrag = null;
    }

    private void Follow()
    {
        var place = Camera.Main.ScreenToWorld(Pointer.Position);
        if (ConfineInCameraView)
        {
            var view = Camera.Main.View;
            var size = Renderer.Bounds.Size;
            place.X = Inside(place.X, view.Left, view.Right, size.X / 2);
            place.Y = Inside(place.Y, view.Bottom, view.Top, size.Y / 2);
        }

        Node.Position = new Vector3(place.X, place.Y, Node.Position.Z);
    }

    // What is larger than the view stands in its middle.
    private static float Inside(float value, float low, float high, float margin) =>
        low + margin > high - margin ? (low + high) / 2 : Math.Clamp(value, low + margin, high - margin);
}
