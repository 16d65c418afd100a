using Kivo.Server.Rpc;

namespace Kivo.Server.Learning;

/// <summary>News on the learning path. The game counts for itself how often a child has seen them.</summary>
internal sealed class AnnouncementOperations(ContentPack pack)
{
    public void AddTo(Operations operations) =>
        operations.Serve<CoAnnouncement.EnumerateRequest, CoAnnouncement.EnumerateResponse>((_, request) => new()
        {
            Announcements = { Page.Of(pack.Announcements, request.Limit, request.Offset).Select(Describe) },
            Pagination = new CoPagination.Pagination
            {
                Limit = request.Limit,
                Offset = request.Offset,
                Total = pack.Announcements.Count,
            },
        });

    private static CoAnnouncement.AnnouncementObj Describe(PackFile.Announcement announcement) => new()
    {
        Id = announcement.Id,
        Background = announcement.Picture,
        Audio = announcement.Sound,
        MaxTimesSeen = announcement.Times,
        SeenBy = CoAnnouncement.SeenBy.Profile,
        Route = new CoAnnouncement.Route
        {
            Name = announcement.Route,
            LoadingType = announcement.Loading switch
            {
                "NONE" => CoAnnouncement.RouteLoadingType.None,
                "INDICATOR" => CoAnnouncement.RouteLoadingType.Indicator,
                _ => CoAnnouncement.RouteLoadingType.Full,
            },
        },
    };
}
