using Newtonsoft.Json;

namespace Analytics.Scripts.Events.TicketTown;

public sealed record TicketTownLaunchEventData(
    [property: JsonProperty("activity_cid")] string? ActivityCid,
    [property: JsonProperty("activity_type")] string? ActivityType,
    [property: JsonProperty("house")] string? House,
    [property: JsonProperty("category")] string? Category,
    [property: JsonProperty("page")] string? Page,
    [property: JsonProperty("transaction_uuid")] string? TransactionUuid)
{
    public const string EventName = "tickettown.activity.launch";
}
