using Kivo.Server.Rpc;

namespace Kivo.Server.Learning;

/// <summary>
/// News on the learning path. The game counts for itself how often a child has seen them. To a family that has not
/// played yet everything is new, so nothing keeps its first child from playing.
/// </summary>
internal sealed class AnnouncementOperations(ContentPack pack)
{
    public void AddTo(Operations operations) =>
        operations.Serve<CoAnnouncement.EnumerateRequest, CoAnnouncement.EnumerateResponse>((call, request) =>
        {
            IReadOnlyList<PackFile.Announcement> news = HasPlayed(call) ? pack.Announcements : [];
            return new()
            {
                Announcements = { Page.Of(news, request.Limit, request.Offset).Select(Describe) },
                Pagination = new CoPagination.Pagination
                {
                    Limit = request.Limit,
                    Offset = request.Offset,
                    Total = news.Count,
                },
            };
        });

    private static bool HasPlayed(Call call) => call.Data.First(
        $"SELECT 1 FROM plays JOIN profiles ON profiles.uuid = plays.profile WHERE account = {call.Account} LIMIT 1", static _ => true);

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
