using Zerin.Engine;
using Zerin.UIServices.V1.Interfaces;

namespace Zerin.UIServices.V1.Core;

public sealed class CursorService(ICursorResolver cursorResolver) : ICursorService
{
    private readonly Dictionary<Node, List<CursorBinding>> _bindings = [];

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

    public bool HasBinding(Node? node) => node is not null && _bindings.ContainsKey(node);

    public CursorBinding? GetCustomBinding(Node node, CursorBindingType type) => _bindings.GetValueOrDefault(node)?.Find(binding => binding.Type == type);

    public void BindCustomCursor(Node node, CursorBinding binding)
    {
        Bind(node);
        if (!_bindings[node].Contains(binding))
        {
            _bindings[node].Add(binding);
        }
    }

    public void Bind(Node node) => _bindings.TryAdd(node, []);

    public void Unbind(Node node) => _bindings.Remove(node);
}
