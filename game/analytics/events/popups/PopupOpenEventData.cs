using Newtonsoft.Json;

namespace Kivo.Analytics.Events.Popups;

public sealed record PopupOpenEventData(
    [property: JsonProperty("popup_id")] string? PopupId)
{
    public const string EventName = "popup.open";
}
