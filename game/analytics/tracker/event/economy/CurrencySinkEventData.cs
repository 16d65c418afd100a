using Newtonsoft.Json;

namespace Tevra.Runtime.Event.Economy;

public readonly record struct CurrencySinkEventData(
    [property: JsonProperty("transaction_uuid")] string? TransactionUuid,
    [property: JsonProperty("currency_type")] string? CurrencyType,
    [property: JsonProperty("currency_amount")] float CurrencyAmount,
    [property: JsonProperty("currency_new_balance")] float CurrencyBalance,
    [property: JsonProperty("type")] string? Type,
    [property: JsonProperty("value")] string? Value);
