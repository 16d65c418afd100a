using Zerin.Engine;
using Zerin.TorvikIoc.Core.V1.Interfaces;

namespace Zerin.TorvikIoc.Core.V1;

/// <summary>Owns a container for as long as its node lives, and can be found by its type.</summary>
public class Context : Component, IContext
{
    public static event Action<Context>? Initialized
    {
        add => Own.Initialized += value;
        remove => Own.Initialized -= value;
    }

    public static event Action<Context>? Destroyed
    {
        add => Own.Destroyed += value;
        remove => Own.Destroyed -= value;
    }

    /// <summary>Null once it is destroyed.</summary>
    public IContainer? Container { get; private set; }

    private static Registry Own => Game.Current.Single<Registry>();

    /// <summary>Of exactly that type.</summary>
    public static IContext? GetContext(Type contextType) => Own.Instances.GetValueOrDefault(contextType);

    /// <summary>Of that type, or else of one that derives from it.</summary>
    public static T? GetContext<T>() where T : class, IContext => GetContext(typeof(T)) as T ?? Own.Instances.Values.OfType<T>().FirstOrDefault();

    public void Inherit<T>() where T : class, IContext
    {
        if (GetContext<T>()?.Container is not { } other)
        {
            throw new InvalidOperationException($"Context instance doesn't exist for Context to Inherit: {typeof(T).FullName}");
        }

        Container?.Inherit(other);
    }

    protected override void OnCreate()
    {
        if (!Own.Instances.TryAdd(GetType(), this))
        {
            throw new InvalidOperationException($"Duplicate key exists for Context type: {GetType().FullName}");
        }

        var container = new Container { LogHandler = LogError };
        container.Injector = new EngineInjector(container) { LogHandler = LogError };
        Container = container;
        Own.AddMiddleware();
        OnSetupBindings(container);
        Own.Tell(this, isNew: true);
    }

    protected virtual void OnSetupBindings(IContainer container) { }

    protected override void OnDestroy()
    {
        if (Own.Instances.GetValueOrDefault(GetType()) != this)
        {
            return;
        }

        Own.Tell(this, isNew: false);
        Container?.Dispose();
        Container = null;
        Own.Instances.Remove(GetType());
    }

    private static void LogError(string format, params object?[] args) => Log.Error(string.Format(null, format, args));

    private sealed class Registry
    {
        private bool _hasMiddleware;

        public event Action<Context>? Initialized;
        public event Action<Context>? Destroyed;

        public Dictionary<Type, IContext> Instances { get; } = [];

        /// <summary>One answers for all containers.</summary>
        public void AddMiddleware()
        {
            if (!_hasMiddleware)
            {
                _hasMiddleware = true;
                Binding.AddBindingMiddleware(new EngineBindingMiddleware());
            }
        }

        public void Tell(Context context, bool isNew) => (isNew ? Initialized : Destroyed)?.Invoke(context);
    }
}
