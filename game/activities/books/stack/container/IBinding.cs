namespace Zerin.TorvikIoc.Core.V1.Interfaces;

/// <summary>What answers for a type that is asked for.</summary>
public interface IBinding
{
    IContainer Container { get; }

    BindingType BindingType { get; }

    /// <summary>The type that is made.</summary>
    Type BoundType { get; }

    /// <summary>The type that is asked for.</summary>
    Type BinderType { get; }

    object? Category { get; }

    List<object> BoundObjects { get; set; }

    Type? FactoryType { get; }

    FactoryMethod<object>? FactoryMethod { get; }

    IBinding To<T>();

    object Resolve(IResolveContext? parentContext, object? target);

    void Dissolve();

    void AsSingleton();

    void NotifyResolved(bool success, object? value);
}
