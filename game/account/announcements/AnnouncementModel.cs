using Zerin.State;

namespace App.Announcements.Scripts;

/// <summary>The banners of this run of the game. However often one is looked at meanwhile, it counts as one view.</summary>
public sealed class AnnouncementModel(
    string cdnUrl, IEnumerable<CoAnnouncement.AnnouncementObj> announcements, string profileUuid, string accountUuid)
    : Model<AnnouncementState>(new AnnouncementState(cdnUrl, announcements, profileUuid, accountUuid))
{
    private readonly AnnouncementTracker _tracker = new();
    private readonly HashSet<string> _markedAnnouncements = [];

    public AnnouncementData[] GetAnnouncements() => State.Announcements;

    public string[] GetAnnouncementIds() => [.. State.Announcements.Select(static announcement => announcement.Id)];

    public AnnouncementData GetAnnouncement(string id) => State.Announcements.First(announcement => announcement.Id == id);

    public AnnouncementData[] GetAnnouncementsWithRemainingViews() => [.. State.Announcements.Where(HasRemainingViews)];

    public bool ShouldShowAnnouncement(string id) => HasRemainingViews(GetAnnouncement(id));

    public void MarkAnnouncementAsSeen(string id)
    {
        if (_markedAnnouncements.Add(id))
        {
            var announcement = GetAnnouncement(id);
            _tracker.MarkAsSeen(announcement, GetUuidFromAnnouncement(announcement));
        }
    }

    /// <summary>Whose views count: the whole family's, or those of the child who plays.</summary>
    public string GetUuidFromAnnouncement(AnnouncementData announcement) =>
        announcement.SeenBy == CoAnnouncement.SeenBy.Account ? State.AccountUuid : State.ProfileUuid;

    private bool HasRemainingViews(AnnouncementData announcement) =>
        _tracker.HasRemainingViews(announcement, GetUuidFromAnnouncement(announcement)) &&
        !(announcement.Route is { } route && AnnouncementTracker.HasVisited(route.Name, State.ProfileUuid, announcement.Id));
}
