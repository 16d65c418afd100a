namespace Tevra.Runtime.Store;

/// <summary>Holds events until they leave.</summary>
public interface IStoreDriver
{
    /// <summary>How many wait now.</summary>
    int Put(object itemToStore);

    /// <summary>Takes everything out, in the order in which it came.</summary>
    IReadOnlyList<object> RetrieveAll();

    int GetSize();
}
