using Kivo.Rules;
using Kivo.Server.Rpc;

namespace Kivo.Server.Learning;

/// <summary>
/// The houses of the ticket town and what can be played there: a shelf to begin with, and the games of all worlds that
/// the child has reached. So the houses grow with the way, and nobody leafs through pages of what is far ahead.
/// </summary>
internal sealed class AreaOperations(ContentPack pack)
{
    private const string EveryCategory = "all";

    // The first visit comes early, with a purse full of tickets.
    private const int FirstShelf = 4;

    public void AddTo(Operations operations)
    {
        operations.Serve<LpActivityArea.EnumerateRequest, LpActivityArea.EnumerateResponse>(Enumerate);
        operations.Serve<LpActivityArea.GetRequest, LpActivityArea.GetResponse>(Get);
        operations.Serve<LpActivityArea.EnumerateActivitiesRequest, LpActivityArea.EnumerateActivitiesResponse>(EnumerateActivities);
    }

    private LpActivityArea.EnumerateResponse Enumerate(Call call, LpActivityArea.EnumerateRequest request) => new()
    {
        ActivityAreas =
        {
            Page.Of(pack.Areas, request.Limit, request.Offset)
                .Select(area => new LpActivityArea.ActivityAreaObj { Label = area.Label, Version = 1 }),
        },
        Pagination = new LpPagination.Pagination { Limit = request.Limit, Offset = request.Offset, Total = pack.Areas.Count },
    };

    private LpActivityArea.GetResponse Get(Call call, LpActivityArea.GetRequest request)
    {
        var area = Find(request.Label);
        var shelves = ListActivities(call, area).SelectMany(static entry => entry.Categories).ToHashSet();
        var banners = area.Banners.Where(banner => banner.Action.Length == 0 || shelves.Contains(banner.Label));
        return new LpActivityArea.GetResponse
        {
            Label = area.Label,
            DisplayName = area.Title,
            Categories =
            {
                area.Categories.Where(category => shelves.Contains(category.Label)).Select(category => new LpActivityArea.ActivityAreaCategory
                {
                    Label = category.Label,
                    DisplayName = category.Title,
                    Image = category.Image,
                }),
            },
            Banners =
            {
                banners.Select(banner => new LpActivityArea.ActivityAreaCategory
                {
                    Label = banner.Label,
                    Image = banner.Image,
                    Action = banner.Action,
                }),
            },
        };
    }

    private LpActivityArea.EnumerateActivitiesResponse EnumerateActivities(
        Call call, LpActivityArea.EnumerateActivitiesRequest request)
    {
        var all = ListActivities(call, Find(request.Label))
            .Where(entry => request.Category is "" or EveryCategory || entry.Categories.Contains(request.Category))
            .ToList();
        return new LpActivityArea.EnumerateActivitiesResponse
        {
            Activities = { Page.Of(all, request.Limit, request.Offset).Select(entry => Describe(entry, request.Label)) },
            Pagination = new LpPagination.Pagination { Limit = request.Limit, Offset = request.Offset, Total = all.Count },
        };
    }

    private IEnumerable<PackFile.AreaActivity> ListActivities(Call call, PackFile.Area area)
    {
        var reached = FindReached(call);
        return area.Activities.Where((entry, place) =>
            place < FirstShelf || pack.LessonOf(entry.Id) is not { } lesson || IsWithin(lesson, reached));
    }

    private LpActivity.ActivityObj Describe(PackFile.AreaActivity entry, string area)
    {
        var activity = pack.FindActivity(entry.Id)!; // The pack has each activity that it names.
        return new LpActivity.ActivityObj
        {
            ActivityId = activity.Id,
            ActivityType = activity.Type,
            Label = activity.Title,
            ActivityArea = area,
            ActivityAreaCategories = string.Join(',', entry.Categories),
            RequiresMicrophoneAccess = activity.NeedsMicrophone,
            CostToPlay = entry.Cost,
            ThumbnailUrl = Places.ThumbnailOf(activity.Id),
            Version = activity.Version,
        };
    }

    private static bool IsWithin(Lesson lesson, Lesson? reached) => reached is not null &&
        (lesson.Number <= reached.Number || (lesson.Level == reached.Level && lesson.Unit == reached.Unit));

    /// <summary>Where the child stands whose path was opened last: who looks into a house doesn't say who it is.</summary>
    private Lesson? FindReached(Call call) => call.FindAccount(call.Token) is not { } account ? null : call.Data
        .All($"SELECT lesson FROM profiles JOIN at_play ON profile = uuid WHERE at_play.account = {account}", row => pack.FindLesson(row.GetString(0)))
        .FirstOrDefault() ?? pack.Lessons.FirstOrDefault();

    /// <summary>A house without activities yet is an empty house: a refusal would close the game.</summary>
    private PackFile.Area Find(string label) => pack.Areas.FirstOrDefault(area => area.Label == label)
        ?? new PackFile.Area(label, label, [], [], []);
}
