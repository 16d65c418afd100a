using Zerin.Engine;
using Zerin.TorvikIoc.Core.V1.Exceptions;
using Zerin.TorvikIoc.Core.V1.Interfaces;

namespace Zerin.TorvikIoc.Core.V1;

public sealed class Binding : IBinding
{
    private IBinding? _inheritedBinding;
    private object? _category;
    private IFactory? _cachedFactory;

    /// <summary>Told whenever somebody got an object: whether it was new, and the binding.</summary>
    public Action<bool, IBinding, object?>? Resolved { get; set; }

    public required IContainer Container { get; set; }

    public required Type BinderType { get; set; }

    public required Type BoundType { get; set; }

    public BindingType BindingType { get; set; } = BindingType.Transient;

    public List<object> BoundObjects { get; set; } = [];

    public Type? FactoryType { get; set; }

    public FactoryMethod<object>? FactoryMethod { get; set; }

    /// <summary>Can be given once.</summary>
    public object? Category
    {
        get => _category;
        set => _category = _category is null ? value : throw new TypeCategoryAlreadyBoundException(BinderType, _category);
    }

    private static Middleware Shared => Game.Current.Single<Middleware>();

    /// <summary>For all bindings of all containers.</summary>
    public static void AddBindingMiddleware(IBindingMiddleware bindingMiddleware) => Shared.All.Add(bindingMiddleware);

    /// <summary>From here on it stands for another container's binding, which does all the work.</summary>
    public void Inherit(IBinding binding)
    {
        (BindingType, BoundType, _category) = (binding.BindingType, binding.BoundType, binding.Category);
        (FactoryType, FactoryMethod, _inheritedBinding) = (binding.FactoryType, binding.FactoryMethod, binding);
    }

    public IBinding To<T>()
    {
        BoundType = typeof(T);
        return this;
    }

    public void AsSingleton() => BindingType = BindingType.Singleton;

    public object Resolve(IResolveContext? parentContext, object? target)
    {
        if (_inheritedBinding is not null)
        {
            return _inheritedBinding.Resolve(parentContext, target);
        }

        foreach (var middleware in Shared.All)
        {
            if (middleware.Resolve(this, target) is { } made)
            {
                return made;
            }
        }

        return Resolve(new ResolveContext(Container, BinderType, BoundType, parentContext));
    }

    public void Dissolve()
    {
        for (var i = BoundObjects.Count - 1; i >= 0; i--)
        {
            (BoundObjects[i] as IDisposable)?.Dispose();
            BoundObjects.RemoveAt(i);
        }
    }

    public void NotifyResolved(bool success, object? value) => Resolved?.Invoke(success, this, value);

    private object Resolve(ResolveContext context)
    {
        if (BindingType == BindingType.Singleton && BoundObjects is [var known, ..])
        {
            NotifyResolved(false, null);
            return known;
        }

        var made = Make(context);
        switch (BindingType)
        {
            case BindingType.Singleton:
                // Who needs this one while it is being filled gets this very object.
                BoundObjects.Add(made);
                break;
            case BindingType.Transient:
                break;
            default:
                throw new InvalidOperationException($"There is no way to make {BoundType} as '{BindingType}'.");
        }

        try
        {
            Container.Injector.Inject(made, context);
        }
        catch
        {
            // Nobody is to get what is only half filled.
            BoundObjects.Remove(made);
            throw;
        }

        NotifyResolved(true, null);
        return made;
    }

    private object Make(ResolveContext context)
    {
        if (FactoryMethod is not null)
        {
            return FactoryMethod(context);
        }

        if (FactoryType is not null)
        {
            _cachedFactory ??= (IFactory)Container.Resolve(FactoryType);
            return _cachedFactory.Create(context);
        }

        return Container.Injector.Resolve(BoundType, context) ??
               throw new InvalidOperationException($"{BoundType} can't be made; what is asked for as {BinderType} needs a class.");
    }

    private sealed class Middleware
    {
        public List<IBindingMiddleware> All { get; } = [];
    }
}
