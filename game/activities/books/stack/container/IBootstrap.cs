namespace Zerin.TorvikIoc.Core.V1.Interfaces;

public interface IBootstrap
{
    void SetupBindings(IContainer container);
}
