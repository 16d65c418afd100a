using Zerin.Engine;
using Zerin.TorvikIoc.Core.V1.Interfaces;

namespace Zerin.BookPlayer.V3.Factories;

public sealed class ComponentFactory(IContainer container) : IComponentFactory
{
    public T Create<T>(Node node) => container.Resolve<T>(node);
}
