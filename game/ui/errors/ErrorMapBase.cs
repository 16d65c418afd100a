/*
 * Searches the entries from the front, so of two with the same key the first wins. Text and
 * behaviour are looked up separately, but come from the same entry.
 */
namespace App.ErrorHandler.Scripts;

/// <summary>Answers by the kind of error. Ask <see cref="ContainsError"/> first.</summary>
public abstract class ErrorMapBase<TKey>(IReadOnlyList<ErrorMapEntry<TKey>> entries)
{
    public bool ContainsError(TKey errorKey) => entries.Any(entry => IsFor(entry, errorKey));

    public ErrorDisplayInfo ErrorDisplayInfoByKey(TKey errorKey) => Find(errorKey).DisplayInfo;

    public DisplayBehavior ErrorDisplayBehaviorByKey(TKey errorKey) => Find(errorKey).Behavior;

    private static bool IsFor(ErrorMapEntry<TKey> entry, TKey key) => EqualityComparer<TKey>.Default.Equals(entry.ErrorKey, key);

    /// <summary>
    /// First throws when no entry fits, which is why ContainsError has to be asked before.
    /// </summary>
    private ErrorMapEntry<TKey> Find(TKey key) => entries.First(entry => IsFor(entry, key));
}
