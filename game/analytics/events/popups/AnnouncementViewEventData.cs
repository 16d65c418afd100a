using Newtonsoft.Json;

namespace Kivo.Analytics.Events.Popups;

public sealed record AnnouncementViewEventData(
    [property: JsonProperty("banner_name")] string? BannerName)
{
    public const string EventName = "announcement.view";
}
