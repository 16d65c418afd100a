using Newtonsoft.Json;

namespace Analytics.Scripts.Events.Activities;

public readonly record struct ZivOzazPetInteractionData(
    [property: JsonProperty("inventory_id")] string? InventoryId,
    [property: JsonProperty("profile_inventory_uuid")] string? ProfileInventoryId,
    [property: JsonProperty("interact_type")] string? InteractType)
{
    public const string EventName = "pet.interact";
}
