using System.Numerics;
using Zerin.Engine;
using Zerin.TorvikIoc.Core.V1;
using Zerin.TorvikIoc.Core.V1.Interfaces;
using Zerin.UIServices.V1.Interfaces;

namespace Zerin.UIServices.V1.Core;

/// <summary>Asks the engine what lies in front; it knows, as it has to touch it. Whoever binds a strategy decides otherwise.</summary>
public sealed class CursorInputService : Component, ICursorInputService
{
    private bool _enabled = true;
    private bool _isDragging;
    private Vector2 _lastMousePosition;
    private ICursorSortingStrategy? _cursorSortingStrategy;

    [Inject]
    private ICursorService Cursors { get; set; } = null!; // The container fills it.

    [Inject]
    private IContainer Container { get; set; } = null!; // It fills this, too.

    private Node? Target => _cursorSortingStrategy is { } strategy ? strategy.Sort(Pointer.Hits).Select(static hit => hit.Node).FirstOrDefault() : Pointer.Target;

    public void SetEnabled(bool enabled) => _enabled = enabled;

    protected override void OnStart() => _cursorSortingStrategy =
        Container.HasBindingFor(typeof(ICursorSortingStrategy)) ? Container.Resolve<ICursorSortingStrategy>() : null;

    protected override void OnUpdate()
    {
        if (!_enabled)
        {
            return;
        }

        // Who holds still in the middle of a drag still drags.
        _isDragging = Pointer.IsHeld && (_isDragging || Pointer.Position != _lastMousePosition);
        _lastMousePosition = Pointer.Position;
        if (Target is { } target && Cursors.HasBinding(target))
        {
            var type = _isDragging ? CursorBindingType.Drag : Pointer.IsHeld ? CursorBindingType.Click : CursorBindingType.Hover;
            Cursors.SetCursor(Cursors.GetCustomBinding(target, type)?.Name ?? Cursors.CursorResolver.GetDefaultCursor(type));
        }
        else
        {
            Cursors.SetDefaultCursor();
        }
    }

    protected override void OnDestroy() => Cursors.SetDefaultCursor();
}
