namespace Zerin.TorvikIoc.Core.V1.Interfaces;

/// <summary>Makes objects and gives them what they need, by what was bound to the types they ask for.</summary>
public interface IContainer : IDisposable
{
    IInjector Injector { get; set; }

    bool ShouldLog { get; }

    LogHandler? LogHandler { set; }

    bool HasBindingFor(Type type);

    void Bootstrap<T>();

    IBinding Bind<T>();

    IBinding Bind<T>(T value) where T : notnull;

    object Resolve(Type type);

    T Resolve<T>();

    T Resolve<T>(object? target);

    object ResolveWithCategory(Type type, object? category, IResolveContext? parentContext);

    object ResolveWithCategory(Type type, object? target, object? category);

    T ResolveWithCategory<T>(object? target, object? category);

    void Inherit(IContainer container);

    IBinding? GetBinding(Type type, object? category);

    IReadOnlyList<IBinding> GetBindings();
}
