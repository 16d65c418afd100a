using Zerin.State;

namespace App.Announcements.Scripts;

/// <summary>The banners as they came, and who looks at them.</summary>
public sealed class AnnouncementState(
    string cdnUrl, IEnumerable<CoAnnouncement.AnnouncementObj> announcements, string profileUuid, string accountUuid) : State
{
    public string CdnUrl { get; } = cdnUrl;

    public string ProfileUuid { get; } = profileUuid;

    public string AccountUuid { get; } = accountUuid;

    public AnnouncementData[] Announcements { get; } = [.. announcements.Select(announcement => new AnnouncementData(announcement, cdnUrl))];
}
