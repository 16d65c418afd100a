using Zerin.Engine;
using Zerin.TorvikIoc.Core.V1.Interfaces;

namespace Zerin.TorvikIoc.Core.V1;

/// <summary>Also makes components, on the node they are asked for.</summary>
public sealed class EngineInjector(IContainer container) : Injector(container)
{
    public override object? Resolve(Type type, object? target, IResolveContext? resolveContext)
    {
        var node = (Node?)target;
        if (type.IsInterface)
        {
            LogHandler?.Invoke("Injector: Trying to resolve an interface instead of a concrete type! : {0} ", type);
            return null;
        }

        return CallMaker(type, resolveContext, node, Container) ??
               (node ?? throw new InvalidOperationException($"{type} needs a node to stand on.")).Add(type);
    }

    protected override bool IsRootType(Type type) => type == typeof(Component) || base.IsRootType(type);
}
