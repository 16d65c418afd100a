using Newtonsoft.Json;

namespace Tevra.Runtime.Event.Account;

public readonly record struct AccountLoginEventData(
    [property: JsonProperty("account_id")] string? AccountId,
    [property: JsonProperty("user_to_product_uuid")] string? UserToProductUuid,
    [property: JsonProperty("login_type")] string? LoginType,
    [property: JsonProperty("success")] bool IsSuccess);
