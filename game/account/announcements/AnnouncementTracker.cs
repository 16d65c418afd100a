using Zerin.Engine;

namespace App.Announcements.Scripts;

/// <summary>Remembers on this computer how often each viewer may still see a banner, and where each child has been.</summary>
public sealed class AnnouncementTracker
{
    public static string GetKey(string id, string uuid) => $"{id}_{uuid}";

    public bool HasRemainingViews(AnnouncementData announcement, string uuid) =>
        announcement.MaxTimesSeen >= 1 && RemainingViews(announcement, uuid) > 0;

    public void MarkAsSeen(AnnouncementData announcement, string uuid) =>
        Preferences.SetInt(GetKey(announcement.Id, uuid), RemainingViews(announcement, uuid) - 1);

    /// <summary>To be told of every page that a child opens from its path: what it has found by itself is no news to it.</summary>
    public static void NoteVisit(string page, string child)
    {
        if (!HasVisited(page, child))
        {
            Preferences.SetInt(VisitKey(page, child), 1);
        }
    }

    public static bool HasVisited(string page, string child) => Preferences.HasKey(VisitKey(page, child));

    private static string VisitKey(string page, string child) => $"visited_{page}_{child}";

    private static int RemainingViews(AnnouncementData announcement, string uuid) =>
        Preferences.GetInt(GetKey(announcement.Id, uuid), announcement.MaxTimesSeen);
}
