using Kivo.Server.Rpc;

namespace Kivo.Server.Learning;

/// <summary>
/// News on the learning path. The game counts for itself how often a child has seen them. To a new family everything is
/// new, so each waits until some games were finished: nothing keeps the first child from playing.
/// </summary>
internal sealed class AnnouncementOperations(ContentPack pack)
{
    public void AddTo(Operations operations) =>
        operations.Serve<CoAnnouncement.EnumerateRequest, CoAnnouncement.EnumerateResponse>((call, request) =>
        {
            var finished = CountFinished(call);
            var news = pack.Announcements.Where(announcement => announcement.After <= finished).ToList();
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

    private static int CountFinished(Call call) => call.Data.First(
        $"SELECT count(*) FROM results JOIN profiles ON profiles.uuid = results.profile WHERE account = {call.Account}", row => row.GetInt32(0));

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
