using Newtonsoft.Json;

namespace Tevra.Runtime.Event.Profile;

public readonly record struct ProfileChangeEventData(
    [property: JsonProperty("from_account_uuid")] string? FromAccountId,
    [property: JsonProperty("from_profile_uuid")] string? FromProfileId,
    [property: JsonProperty("to_account_uuid")] string? ToAccountId,
    [property: JsonProperty("to_profile_uuid")] string? ToProfileId,
    [property: JsonProperty("change_type")] string? ChangeType);
