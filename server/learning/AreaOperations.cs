using Kivo.Server.Rpc;

namespace Kivo.Server.Learning;

/// <summary>The houses of the ticket town and what can be played there.</summary>
internal sealed class AreaOperations(ContentPack pack)
{
    private const string EveryCategory = "all";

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
        return new LpActivityArea.GetResponse
        {
            Label = area.Label,
            DisplayName = area.Title,
            Categories =
            {
                area.Categories.Select(category => new LpActivityArea.ActivityAreaCategory
                {
                    Label = category.Label,
                    DisplayName = category.Title,
                    Image = category.Image,
                }),
            },
            Banners =
            {
                area.Banners.Select(banner => new LpActivityArea.ActivityAreaCategory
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
        var all = Find(request.Label).Activities
            .Where(entry => request.Category is "" or EveryCategory || entry.Categories.Contains(request.Category))
            .ToList();
        return new LpActivityArea.EnumerateActivitiesResponse
        {
            Activities = { Page.Of(all, request.Limit, request.Offset).Select(entry => Describe(entry, request.Label)) },
            Pagination = new LpPagination.Pagination { Limit = request.Limit, Offset = request.Offset, Total = all.Count },
        };
    }

    private LpActivity.ActivityObj Describe(PackFile.AreaActivity entry, string area)
    {
        var activity = pack.FindActivity(entry.Id)!; // the pack is only read when each of its activities has a file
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

    /// <summary>A house without activities yet is an empty house: a refusal would close the game.</summary>
    private PackFile.Area Find(string label) => pack.Areas.FirstOrDefault(area => area.Label == label)
        ?? new PackFile.Area(label, label, [], [], []);
}
