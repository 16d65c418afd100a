using Newtonsoft.Json;

namespace Kivo.Analytics.Events.Popups;

public sealed record AnnouncementInteractEventData(
    [property: JsonProperty("banner_name")] string? BannerName)
{
    public const string EventName = "announcement.interact";
}
