/*
 * Names the inventory item in the event for activating a hamster; renaming the property leaves its
 * JSON key unchanged.
 */
using Newtonsoft.Json;

namespace Analytics.Scripts.Events.Activities;

public readonly record struct HamsterActivateEventData(
    [property: JsonProperty("profile_inventory_uuid")] string? ProfileInventoryUuid)
{
    public const string EventName = "hamster.activate";

    public override string ToString() => $"{EventName}: \nProfileInventoryUuid: {ProfileInventoryUuid}";
}
