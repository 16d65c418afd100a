namespace Zerin.TorvikIoc.Core.V1.Interfaces;

public interface IFactory
{
    object Create(IResolveContext injectionContext);
}
