using Newtonsoft.Json;

namespace Tevra.Runtime.Event.Account;

public readonly record struct AccountUpdatedEventData(
    [property: JsonProperty("changed")] IReadOnlyDictionary<string, string>? ChangedFields);
