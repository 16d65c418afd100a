using Newtonsoft.Json;

namespace Tevra.Runtime.Event.Navigation;

public readonly record struct AreaChangedEventData(
    [property: JsonProperty("from_area_id")] string? FromId,
    [property: JsonProperty("from_area_name")] string? FromName,
    [property: JsonProperty("to_area_id")] string? ToId,
    [property: JsonProperty("to_area_name")] string? ToName,
    [property: JsonProperty("referrer")] string? Referrer);
