using System.Numerics;
using Zerin.Engine;
using Zerin.TorvikIoc.Core.V1;
using Zerin.UIServices.V1.Interfaces;

namespace Zerin.UIServices.V1.Core;

/// <summary>Asks the engine what lies in front; it knows, as it has to touch it. Who binds a strategy sees it otherwise.</summary>
public sealed class CursorInputService : Component, ICursorInputService
{
    private bool _enabled = true;
    private bool _isDragging;
    private Vector2 _lastMousePosition;
    private ICursorService _cursors = null!; // The container gives it before anything else happens.
    private ICursorSortingStrategy? _cursorSortingStrategy;

    private Node? Target => _cursorSortingStrategy is { } strategy ? strategy.Sort(Pointer.Hits).Select(static hit => hit.Node).FirstOrDefault() : Pointer.Target;

    public void SetEnabled(bool enabled) => _enabled = enabled;

    protected override void OnUpdate()
    {
        if (!_enabled)
        {
            return;
        }

        // Who holds still in the middle of a drag still drags.
        _isDragging = Pointer.IsHeld && (_isDragging || Pointer.Position != _lastMousePosition);
        _lastMousePosition = Pointer.Position;
        if (Target is { } target && _cursors.HasBinding(target))
        {
            var type = _isDragging ? CursorBindingType.Drag : Pointer.IsHeld ? CursorBindingType.Click : CursorBindingType.Hover;
            _cursors.SetCursor(_cursors.GetCustomBinding(target, type)?.Name ?? _cursors.CursorResolver.GetDefaultCursor(type));
        }
        else
        {
            _cursors.SetDefaultCursor();
        }
    }

    protected override void OnDestroy() => _cursors.SetDefaultCursor();

    // A parameter, unlike a member, may be bound to nothing.
    [Inject]
    private void Take(ICursorService cursors, ICursorSortingStrategy? cursorSortingStrategy) =>
        (_cursors, _cursorSortingStrategy) = (cursors, cursorSortingStrategy);
}
