using Zerin.Engine;
using Zerin.TorvikIoc.Core.V1.Interfaces;

namespace Zerin.TorvikIoc.Core.V1;

/// <summary>Components are added to a node: the one they are asked for, or a new one.</summary>
public sealed class EngineBindingMiddleware : IBindingMiddleware
{
    public object? Resolve(IBinding binding, object? target) => Resolve(binding, null, target);

    public object? Resolve(IBinding binding, IResolveContext? resolveContext, object? target)
    {
        if (!typeof(Component).IsAssignableFrom(binding.BoundType))
        {
            return null;
        }

        var node = (Node?)target;
        if (binding.BindingType == BindingType.Singleton && binding.BoundObjects is [var known, ..])
        {
            binding.NotifyResolved(false, node);
            return known;
        }

        node ??= MakeNode(binding.BoundType.Name);
        var injector = binding.Container.Injector;
        var component = injector.Resolve(binding.BoundType, node, resolveContext) ??
                        throw new InvalidOperationException($"{binding.BoundType} can't be made.");
        injector.Inject(component);
        if (binding.BindingType == BindingType.Singleton)
        {
            binding.BoundObjects.Add(component);
        }

        binding.NotifyResolved(true, node);
        return component;
    }

    private static Node MakeNode(string name)
    {
        var node = new Node(name);
        node.SetParent(null);
        return node;
    }
}
