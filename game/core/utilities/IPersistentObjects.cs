using Zerin.Engine;

namespace App.Utilities;

/// <summary>Makes the few objects that outlive every change of scene, and binds them for the whole game.</summary>
public interface IPersistentObjects
{
    void CreateAndBindPersistentSceneNode<TComponentType, TInterface>(string name)
        where TComponentType : Component, TInterface, new()
        where TInterface : class;

    Task AddPersistentPrefab<TComponent, TInterface>(AssetReference reference)
        where TComponent : Component, TInterface
        where TInterface : class;

    /// <summary>Null when there is none.</summary>
    T? GetObjectOfType<T>() where T : class;

    IReadOnlyList<Node> GetPersistentObjects();
}
