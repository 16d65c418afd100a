using Newtonsoft.Json;

namespace Analytics.Scripts.Events.Activities;

public readonly record struct ZivOzazAdoptPetData(
    [property: JsonProperty("transaction_uuid")] string? TransactionId,
    [property: JsonProperty("inventory_id")] string? InventoryId,
    [property: JsonProperty("profile_inventory_uuid")] string? ProfileInventoryId,
    [property: JsonProperty("pet_type")] string? PetType,
    [property: JsonProperty("pet_color")] string? PetColor)
{
    public const string EventName = "pet.adopt";
}
