using Zerin.Engine;
using Zerin.UIServices.V1.Events;
using Zerin.UIServices.V1.Interfaces;

namespace Zerin.UIServices.V1.Core;

public sealed class CursorService(ICursorResolver cursorResolver) : ICursorService
{
    private readonly HashSet<Node> _defaultBindings = [];
    private readonly Dictionary<Node, List<CursorBinding>> _customBindings = [];

    public string? ActiveCursorName { get; private set; }

    public ICursorResolver CursorResolver => cursorResolver;

    public void SetCursor(string? cursorName)
    {
        if (cursorName != ActiveCursorName && cursorResolver.GetCursorData(cursorName) is { } data)
        {
            ActiveCursorName = cursorName;
            Pointer.Show(data.Texture, data.HotSpot);
        }
    }

    public void SetDefaultCursor()
    {
        if (ActiveCursorName is not null)
        {
            ActiveCursorName = null;
            Pointer.ShowUsual();
        }
    }

    public bool HasActiveBinding => _defaultBindings.Concat(_customBindings.Keys).Any(static node => node is { IsAlive: true, ActiveInTree: true });

    public bool HasBinding(Node? node) => node is not null && (_defaultBindings.Contains(node) || _customBindings.ContainsKey(node));

    public CursorBinding? GetCustomBinding(Node node, CursorBindingType type) => _customBindings.GetValueOrDefault(node)?.Find(binding => binding.Type == type);

    public void BindCustomCursor(Node node, CursorBinding binding)
    {
        if (!Follow(node))
        {
            return;
        }

        if (!_customBindings.TryGetValue(node, out var bindings))
        {
            _customBindings[node] = bindings = [];
        }

        if (!bindings.Contains(binding))
        {
            bindings.Add(binding);
        }
    }

    public void UnbindCustomCursor(Node node, CursorBinding binding)
    {
        if (_customBindings.TryGetValue(node, out var bindings) && bindings.Remove(binding) && bindings.Count == 0)
        {
            _customBindings.Remove(node);
        }
    }

    public void Bind(Node node)
    {
        if (Follow(node))
        {
            _defaultBindings.Add(node);
        }
    }

    public void Unbind(Node node)
    {
        _defaultBindings.Remove(node);
        _customBindings.Remove(node);
    }

    /// <returns>False for what is gone, and will never tell so again.</returns>
    private bool Follow(Node node)
    {
        if (!node.IsAlive)
        {
            return false;
        }

        var end = node.Get<IDestructable>() ?? node.Add<DestructableDispatcher>();
        end.Destroyed -= Forget; // The thing may have been bound before.
        end.Destroyed += Forget;
        return true;
    }

    private void Forget(object? sender, ViewDestroyedEventArgs? e)
    {
        if (sender is Component gone)
        {
            Unbind(gone.Node);
        }
    }
}
