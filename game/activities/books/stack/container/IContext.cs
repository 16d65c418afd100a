namespace Zerin.TorvikIoc.Core.V1.Interfaces;

public interface IContext
{
    IContainer? Container { get; }
}
