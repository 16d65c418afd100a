using Zerin.Engine;

namespace App.Announcements.Scripts;

/// <summary>Remembers on this computer how often each viewer may still see a banner.</summary>
public sealed class AnnouncementTracker
{
    public static string GetKey(string id, string uuid) => $"{id}_{uuid}";

    public bool HasRemainingViews(AnnouncementData announcement, string uuid) =>
        announcement.MaxTimesSeen >= 1 && RemainingViews(announcement, uuid) > 0;

    public void MarkAsSeen(AnnouncementData announcement, string uuid) =>
        Preferences.SetInt(GetKey(announcement.Id, uuid), RemainingViews(announcement, uuid) - 1);

    private static int RemainingViews(AnnouncementData announcement, string uuid) =>
        Preferences.GetInt(GetKey(announcement.Id, uuid), announcement.MaxTimesSeen);
}
