using Newtonsoft.Json;

namespace Tevra.Runtime.Event.Account;

public readonly record struct AccountCreatedEventData(
    [property: JsonProperty("type")] string? Type,
    [property: JsonProperty("account_id")] string? AccountId,
    [property: JsonProperty("test_account")] bool IsTestAccount);
