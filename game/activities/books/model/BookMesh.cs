using Zerin.Engine;

namespace Zerin.BookPlayer.V3;

/// <summary>Says what stands on each side of a part of the book.</summary>
public sealed class BookMesh : Component
{
    private readonly Dictionary<int, PageCamera> _slots = [];

    public PageCamera? this[int slot] => _slots.GetValueOrDefault(slot);

    public void Show(int slot, PageCamera page) => _slots[slot] = page;
}
