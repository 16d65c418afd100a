using Newtonsoft.Json;

namespace Tevra.Runtime.Event.UserInterface;

public readonly record struct ElementInteractedEventData(
    [property: JsonProperty("interact_type")] string? InteractType,
    [property: JsonProperty("element_id")] string? Id,
    [property: JsonProperty("element_name")] string? Name,
    [property: JsonProperty("element_display_value")] string? DisplayValue,
    [property: JsonProperty("interact_path_id")] string? InteractPathId,
    [property: JsonProperty("interact_path_name")] string? InteractPathName);
