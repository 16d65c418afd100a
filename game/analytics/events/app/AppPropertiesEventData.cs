using Newtonsoft.Json;

namespace Analytics.Scripts.Events.App;

public sealed record AppPropertiesEventData(
    [property: JsonProperty("app_store")] string? AppStore,
    [property: JsonProperty("app_version")] string? AppVersion,
    [property: JsonProperty("device_platform")] string? DevicePlatform)
{
    public const string EventName = "app.properties";
}
