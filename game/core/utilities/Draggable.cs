using System.Numerics;
using Zerin.Engine;

namespace App.Utilities;

/// <summary>Lets a thing of the world be moved with the finger: its middle follows the pointer.</summary>
public sealed class Draggable : Component
{
    private Collider? _objectCollider;
    private bool _isDragging;
    private bool _wasLetGo;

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
            _wasLetGo |= !Pointer.IsHeld;
            return;
        }

        if (Pointer.WentDown && !_isDragging && _objectCollider is not null && Pointer.ColliderAt(Pointer.Position) == _objectCollider)
        {
            (_isDragging, _wasLetGo) = (true, false);
            Pointer.Keep();
            OnBeginDrag?.Invoke();
        }

        // What was let go while it rested stays where it is, also when the finger presses something else by now.
        if (_isDragging && !_wasLetGo)
        {
            Follow();
            OnDrag?.Invoke();
        }

        if (_isDragging && (_wasLetGo || !Pointer.IsHeld || Pointer.WentUp))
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
