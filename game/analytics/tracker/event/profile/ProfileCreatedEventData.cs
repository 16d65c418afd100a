using Newtonsoft.Json;

namespace Tevra.Runtime.Event.Profile;

public readonly record struct ProfileCreatedEventData(
    [property: JsonProperty("type")] string? Type,
    [property: JsonProperty("account_uuid")] string? AccountId,
    [property: JsonProperty("profile_uuid")] string? ProfileId,
    [property: JsonProperty("birth_month")] int Month,
    [property: JsonProperty("birth_year")] int Year);
