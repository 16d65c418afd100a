using Zerin.Engine;

namespace Zerin.UIComponents.PooledScrollRect.V1.Interfaces;

/// <summary>Makes an item show what stands at a place of the list.</summary>
public interface IPooledScrollRectItemMutator
{
    /// <returns>False when there is nothing at that place: the item isn't shown then.</returns>
    bool MutateItem(Node item, int index);
}
