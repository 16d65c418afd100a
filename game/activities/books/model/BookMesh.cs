using Zerin.Engine;

namespace App.Activities.Books.Model;

/// <summary>Says what stands on each side of a part of the book.</summary>
public sealed class BookMesh : Component
{
    private readonly Dictionary<int, PageSide> _slots = [];

    public PageSide? this[int slot] => _slots.GetValueOrDefault(slot);

    public void Show(int slot, PageSide page) => _slots[slot] = page;
}
