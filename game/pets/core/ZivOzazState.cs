using Zerin.State;

namespace App.ZivOzaz.Scripts.Core;

public sealed class ZivOzazState : State
{
    /// <summary>In the order of the service, the newest first.</summary>
    public IReadOnlyList<PsInventory.ProfileInventoryItem> OwnedPets { get; set; } = [];

    public int CurrentlyVisiblePetIndex { get; set; }
    public int TotalPets { get; set; }

    public int InteractionCostFood { get; set; }
    public int InteractionCostWater { get; set; }
    public int InteractionCostClean { get; set; }
    public int InteractionCostPlay { get; set; }
}
