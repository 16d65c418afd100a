using Zerin.TorvikIoc.Core.V1.Interfaces;

namespace Zerin.UIServices.V1.Core;

/// <summary>Which view belongs to a controller, and whose container makes the two.</summary>
public sealed record LinkedViewInfo(Type ViewControllerType, Type ViewType)
{
    public Type? ResolvingContextType { get; private set; }

    public IContainer? ResolvingContainer { get; private set; }

    public void Scoped<TContext>() => ResolvingContextType = typeof(TContext);

    public void Scoped(IContainer container) => ResolvingContainer = container;
}
