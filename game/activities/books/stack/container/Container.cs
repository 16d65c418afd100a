using Zerin.TorvikIoc.Core.V1.Exceptions;
using Zerin.TorvikIoc.Core.V1.Interfaces;

namespace Zerin.TorvikIoc.Core.V1;

/// <summary>
/// Puts the book player together. Its parts name what they need, by type, and so can each be made alone in a test. The rest
/// of the game finds its services in the global context.
/// </summary>
public sealed class Container : IContainer
{
    // In the order of binding, which the end walks backwards.
    private readonly OrderedDictionary<Type, BindingCollection> _bindings = [];
    private readonly OrderedDictionary<Type, BindingCollection> _inheritedBindings = [];
    private IInjector? _injector;
    private bool _isDisposed;

    public IInjector Injector
    {
        get => _injector ??= new Injector(this);
        set => _injector = value;
    }

    public bool ShouldLog => false;

    public LogHandler? LogHandler { private get; set; }

    public bool HasBindingFor(Type type) => _inheritedBindings.ContainsKey(type) || _bindings.ContainsKey(type);

    public void Bootstrap<T>() => Bootstrap(typeof(T));

    public void Bootstrap(Type type) => ((IBootstrap?)V1.Injector.Make(type))?.SetupBindings(this);

    public IBinding Bind<T>() => Bind<T>(typeof(T));

    /// <summary>A ready object, which belongs to the container from now on. It is given out once it is bound as a singleton.</summary>
    public IBinding Bind<T>(T value) where T : notnull
    {
        var binding = Bind<T>();
        binding.BoundObjects.Add(value);
        return binding;
    }

    public IBinding Bind<T>(Type type)
    {
        ObjectDisposedException.ThrowIf(_isDisposed, this);
        var binding = new Binding { Container = this, BinderType = typeof(T), BoundType = type };
        CollectionOf(_bindings, typeof(T)).Add(binding);
        return binding;
    }

    public void Dissolve(Type type)
    {
        if (_bindings.Remove(type, out var collection))
        {
            collection.Dissolve();
        }
    }

    public object Resolve(Type type) => ResolveWithCategory(type, null, null, null);

    public object Resolve(Type type, IResolveContext? parentContext) => ResolveWithCategory(type, null, null, parentContext);

    public object Resolve(Type type, object? target) => ResolveWithCategory(type, target, null, null);

    public T Resolve<T>() => (T)Resolve(typeof(T));

    public T Resolve<T>(object? target) => (T)Resolve(typeof(T), target);

    public object ResolveWithCategory(Type type, object? category, IResolveContext? parentContext) =>
        ResolveWithCategory(type, null, category, parentContext);

    public object ResolveWithCategory(Type type, object? target, object? category) => ResolveWithCategory(type, target, category, null);

    public T ResolveWithCategory<T>(object? target, object? category) => (T)ResolveWithCategory(typeof(T), target, category);

    public object ResolveWithCategory(Type type, object? target, object? category, IResolveContext? parentContext)
    {
        ObjectDisposedException.ThrowIf(_isDisposed, this);
        var known = _bindings.GetValueOrDefault(type) ?? _inheritedBindings.GetValueOrDefault(type);
        var binding = known?.GetBindingWithCategory(category) ?? throw new MissingBindingException(type, category);
        return binding.Resolve(parentContext, target);
    }

    public IBinding? GetBinding(Type type, object? category) =>
        _bindings.GetValueOrDefault(type)?.GetBindingWithCategory(category) ??
        _inheritedBindings.GetValueOrDefault(type)?.GetBindingWithCategory(category);

    public IReadOnlyList<IBinding> GetBindings() =>
        [.. _bindings.Values.Concat(_inheritedBindings.Values).SelectMany(static collection => collection.All)];

    /// <summary>Whatever the other container can make, this one can make, too, with the same single objects.</summary>
    public void Inherit(IContainer container)
    {
        foreach (var original in container.GetBindings())
        {
            var collection = CollectionOf(_inheritedBindings, original.BinderType);
            if (collection.GetBindingWithCategory(original.Category) is not null)
            {
                throw original.Category is null
                    ? new TypeAlreadyBoundException(original.BinderType)
                    : new TypeCategoryAlreadyBoundException(original.BinderType, original.Category);
            }

            var binding = new Binding { Container = this, BinderType = original.BinderType, BoundType = original.BoundType };
            binding.Inherit(original);
            collection.Add(binding);
        }
    }

    public void Dispose()
    {
        while (_bindings.Count > 0)
        {
            Dissolve(_bindings.GetAt(_bindings.Count - 1).Key);
        }

        _isDisposed = true;
    }

    private static BindingCollection CollectionOf(OrderedDictionary<Type, BindingCollection> map, Type type)
    {
        if (!map.TryGetValue(type, out var collection))
        {
            collection = new BindingCollection();
            map.Add(type, collection);
        }

        return collection;
    }
}
