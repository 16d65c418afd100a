namespace Zerin.TorvikIoc.Core.V1.Interfaces;

/// <summary>Builds objects and fills their marked members.</summary>
public interface IInjector
{
    LogHandler? LogHandler { set; }

    object? Resolve(Type type, IResolveContext? resolveContext);

    object? Resolve(Type type, object? target, IResolveContext? resolveContext);

    void Inject(object objValue);

    void Inject(object objValue, IResolveContext? resolveContext);
}
