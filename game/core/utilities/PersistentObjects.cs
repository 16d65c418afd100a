using Zerin.Engine;
using Zerin.State;

namespace App.Utilities;

public sealed class PersistentObjects : IPersistentObjects, IOnReleaseBind, IDisposable
{
    private readonly Dictionary<Type, Node> _persistantObjects = [];
    private readonly List<AssetHandle<NodeTemplate>> _handles = [];

    public PersistentObjects() => Game.Current.Quitting += Dispose;

    public void CreateAndBindPersistentSceneNode<TComponentType, TInterface>(string name)
        where TComponentType : Component, TInterface, new()
        where TInterface : class
    {
        var node = new Node(name);
        node.SetParent(null);
        Keep<TInterface>(node, node.Add<TComponentType>());
    }

    public async Task AddPersistentPrefab<TComponent, TInterface>(AssetReference reference)
        where TComponent : Component, TInterface
        where TInterface : class
    {
        var handle = Assets.Load<NodeTemplate>(reference);
        _handles.Add(handle);
        var template = await handle
            ?? throw new InvalidOperationException($"The template '{reference.Address}' is missing; {typeof(TInterface).Name} can't be made.");
        var component = template.Instantiate<TComponent>();
        Keep<TInterface>(component.Node, component);
    }

    public T? GetObjectOfType<T>() where T : class => _persistantObjects.GetValueOrDefault(typeof(T))?.Get<T>();

    public IReadOnlyList<Node> GetPersistentObjects() => [.. _persistantObjects.Values];

    public void OnReleaseBind(Context context) => Loop.Forget(DisposeAfterInstances());

    public void Dispose()
    {
        Game.Current.Quitting -= Dispose;
        _persistantObjects.Clear();
        foreach (var handle in _handles)
        {
            handle.Release();
        }

        _handles.Clear();
    }

    private void Keep<TInterface>(Node node, TInterface component) where TInterface : class
    {
        Scene.KeepAcrossLoads(node);
        GlobalContext.Context.Bind<TInterface>(component);
        _persistantObjects.Add(typeof(TInterface), node);
    }

    // The objects destroy themselves in the step that releases them, and their templates must not go before them.
    private async Task DisposeAfterInstances()
    {
        await Loop.NextFrame();
        Dispose();
    }
}
