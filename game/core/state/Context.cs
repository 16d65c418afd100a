using Zerin.Engine;

namespace Zerin.State;

/// <summary>
/// Holds one object a type. The key is the type that <see cref="Bind{T}"/> is called with, not the object's class:
/// always write it out. Contexts know nothing of each other.
/// </summary>
public sealed class Context
{
    private readonly Dictionary<Type, IBindingBase> _collection = [];
    private readonly SynchronizationContext? _loop = SynchronizationContext.Current;

    /// <summary>A context that nobody holds any more releases what is bound in it, on the frame loop.</summary>
    ~Context()
    {
        if (_collection.Count > 0)
        {
#pragma warning disable VSTHRD001 // The collector's thread may not touch the bound objects.
            _loop?.Post(static context => ((Context)context!).Clear(), this); // It is this context.
#pragma warning restore VSTHRD001
        }
    }

    public int Count => _collection.Count;

    public IBinding<T> Bind<T>(T obj)
    {
        if (_collection.ContainsKey(typeof(T)))
        {
            throw new BindingException($"You already have a {typeof(T).FullName} bound to this Context!");
        }

        var binding = new Binding<T>(this, obj);
        _collection.Add(typeof(T), binding);
        if (binding.Value is IOnBind onBind)
        {
            Loop.Forget(TellInNextStep([onBind.OnBind]));
        }

        return binding;
    }

    public IBinding<T> GetBinding<T>() => _collection.TryGetValue(typeof(T), out var binding)
        ? (IBinding<T>)binding
        : throw new BindingException($"There is no {typeof(T).FullName} bound to this Context!");

    /// <summary>The object that is bound for a type.</summary>
    public T Need<T>() => GetBinding<T>().Value;

    /// <summary>For those who can do without: null when nothing is bound.</summary>
    public T? Find<T>() where T : class =>
        _collection.TryGetValue(typeof(T), out var binding) ? ((IBinding<T>)binding).Value : null;

    public IBinding<T> ReleaseBinding<T>()
    {
        var binding = GetBinding<T>();
        if (binding.Value is IOnReleaseBind onRelease)
        {
            Loop.Forget(TellInNextStep([onRelease.OnReleaseBind]));
        }

        _collection.Remove(typeof(T));
        return binding;
    }

    /// <summary>For whoever has bound something and ends: does nothing when a restart was faster, or somebody else has taken the place.</summary>
    public void ReleaseBinding<T>(T obj) where T : class
    {
        if (Find<T>() == obj)
        {
            ReleaseBinding<T>();
        }
    }

    /// <summary>Releases everything in the next step. Until then all bindings are still found.</summary>
    public void Clear()
    {
        var bound = _collection.Values.Select(static binding => binding.RawValue).OfType<IOnReleaseBind>();
        Loop.Forget(TellInNextStep([.. bound.Select<IOnReleaseBind, Action<Context>>(static service => service.OnReleaseBind)], _collection.Clear));
    }

    private async Task TellInNextStep(IReadOnlyList<Action<Context>> listeners, Action? andThen = null)
    {
        await Loop.NextFrame();
        foreach (var listener in listeners)
        {
            Call(listener);
        }

        andThen?.Invoke();
    }

    // One failing service must not keep the others alive, or the game could not start again.
    private void Call(Action<Context> tell)
    {
        try
        {
            tell(this);
        }
#pragma warning disable CA1031 // Also one that was cancelled.
        catch (Exception e)
#pragma warning restore CA1031
        {
            Log.Exception(e, $"{tell.Target?.GetType().Name} failed when its binding changed; the others are told all the same.");
        }
    }
}
