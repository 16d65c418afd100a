using Zerin.Engine;
using Zerin.UIComponents.PooledScrollRect.V1.Events;

namespace Zerin.UIComponents.PooledScrollRect.V1.Interfaces;

/// <summary>A list of any length that has only as many items as are in view, and one more.</summary>
public interface IPooledScrollRect
{
    event EventHandler<SceneNodeInstantiatedEventArgs>? ItemInstantiated;

    event EventHandler<SceneNodeDestroyedEventArgs>? ItemDestroyed;

    /// <summary>To be set before the list is.</summary>
    IPooledScrollRectItemMutator? ItemMutator { get; set; }

    /// <summary>Another list is shown from its beginning.</summary>
    IPooledScrollRectDataModelProvider? ModelProvider { get; set; }

    NodeTemplate ItemBlueprint { get; set; }

    Margins Padding { get; set; }

    float ItemSpacing { get; set; }

    int NumItems { get; }

    /// <summary>Back to the beginning, with as many items as are needed now. Those that stay are not filled again.</summary>
    void RecreateItems();

    /// <summary>Takes all items away, until the list or its size changes, or they are recreated.</summary>
    void Clear();

    /// <summary>Fills all items anew.</summary>
    void Refresh();

    /// <summary>Shows another list, as near to the old place as it is long.</summary>
    void UpdateModelProvider(IPooledScrollRectDataModelProvider modelProvider);
}
