using Zerin.Engine;

namespace Zerin.BookPlayer.V3.Interfaces;

/// <summary>Boxes behind words, used again and again.</summary>
public interface IObjectPooling
{
    void InstantiatePooledObject();

    /// <summary>One that isn't seen now; null when all are.</summary>
    Node? GetPooledObject();

    Node CreatePooledObject();

    void AddToPooledList(Node obj);

    void SetActivePooledObject(Node obj, bool isActive);

    void DisableAllPooledObjects();

    Node? FindObject(string name);
}
