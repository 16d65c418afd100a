using Kivo.Rules;
using Kivo.Server.Rpc;

namespace Kivo.Server.Learning;

/// <summary>
/// News on the learning path. The game counts for itself how often a child has seen them. To a new child everything is
/// new, so each waits until it has finished some games: nothing keeps it from playing. What it has met on its way by then
/// is no news any more.
/// </summary>
internal sealed class AnnouncementOperations(ContentPack pack)
{
    public void AddTo(Operations operations) =>
        operations.Serve<CoAnnouncement.EnumerateRequest, CoAnnouncement.EnumerateResponse>((call, request) =>
        {
            var finished = CountFinished(call);
            var news = pack.Announcements.Where(announcement => announcement.After <= finished && finished < announcement.Before).ToList();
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

    /// <summary>By the child whose path was opened last: who asks for news doesn't say who it is.</summary>
    private static int CountFinished(Call call) => call.Data.First(
        $"SELECT count(*) FROM results JOIN at_play USING (profile) WHERE account = {call.Account}", row => row.GetInt32(0));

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
