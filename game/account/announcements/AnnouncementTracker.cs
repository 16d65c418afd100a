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
    public static void NoteVisit(string page, string child) => Preferences.SetInt(VisitKey(page, child), VisitsTo(page, child) + 1);

    /// <summary>Whether a child has been where a banner leads, since that is news. Asked for the first time, it is news from now on.</summary>
    public static bool HasVisited(string page, string child, string id)
    {
        var (key, visits) = ($"visits_before_{GetKey(id, child)}", VisitsTo(page, child));
        if (!Preferences.HasKey(key))
        {
            Preferences.SetInt(key, visits);
        }

        return visits > Preferences.GetInt(key);
    }

    private static string VisitKey(string page, string child) => $"visited_{page}_{child}";

    private static int VisitsTo(string page, string child) => Preferences.GetInt(VisitKey(page, child));

    private static int RemainingViews(AnnouncementData announcement, string uuid) =>
        Preferences.GetInt(GetKey(announcement.Id, uuid), announcement.MaxTimesSeen);
}
