using Zerin.BookPlayer.V3.Interfaces;
using Zerin.Engine;

namespace Zerin.BookPlayer.V3;

public sealed class ObjectPooling : IObjectPooling
{
    private const int PooledHighlightAmount = 30;

    private readonly List<Node> _pool = [];

    public void InstantiatePooledObject()
    {
        _pool.ForEach(static old => old.Destroy());
        _pool.Clear();
        for (var i = 0; i < PooledHighlightAmount; i++)
        {
            CreatePooledObject().Active = false;
        }
    }

    public Node? GetPooledObject() => _pool.Find(static obj => !obj.Active);

    public Node CreatePooledObject()
    {
        var obj = new Node("Highlight", new SpriteRenderer());
        obj.SetParent(null);
        AddToPooledList(obj);
        return obj;
    }

    public void AddToPooledList(Node obj) => _pool.Add(obj);

    public void SetActivePooledObject(Node obj, bool isActive) => obj.Active = isActive;

    public void DisableAllPooledObjects() => _pool.ForEach(static obj => obj.Active = false);

    public Node? FindObject(string name) => _pool.Find(obj => obj.Name.Contains(name, StringComparison.Ordinal));
}
