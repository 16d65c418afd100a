using Zerin.Engine;

namespace Zerin.BookPlayer.V3.Factories;

public interface IComponentFactory
{
    T Create<T>(Node node);
}
