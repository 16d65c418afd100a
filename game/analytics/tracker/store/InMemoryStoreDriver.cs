namespace Tevra.Runtime.Store;

public sealed class InMemoryStoreDriver : IStoreDriver
{
    private readonly List<object> _store = [];

    public int Put(object itemToStore)
    {
        _store.Add(itemToStore);
        return _store.Count;
    }

    public IReadOnlyList<object> RetrieveAll()
    {
        var all = _store.ToArray();
        _store.Clear();
        return all;
    }

    public int GetSize() => _store.Count;
}
