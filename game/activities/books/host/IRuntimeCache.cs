namespace Zerin.BookPlayer.V3.Common;

/// <summary>Keeps one value of each type, for a while or for ever.</summary>
public interface IRuntimeCache
{
    /// <param name="timeoutSeconds">Below 0 it never ends.</param>
    void Add<T>(T value, int timeoutSeconds) where T : notnull;

    void AddForSession<T>(T value) where T : notnull;

    T? Get<T>();

    void Remove<T>();

    void RemoveStaleData();

    void Clear();
}
