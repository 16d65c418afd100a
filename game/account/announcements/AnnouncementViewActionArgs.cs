namespace App.Announcements.Scripts;

/// <summary>What happened to a banner. It is missing only where there is an error.</summary>
public sealed record AnnouncementViewActionArgs(AnnouncementView? CurrentAnnouncement, AnnouncementView? PreviousAnnouncement = null, string Error = "")
{
    public bool HasError => Error.Length > 0;
}
