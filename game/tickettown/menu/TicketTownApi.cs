using App.Utilities;
using Google.Protobuf;
using Kivo.Api;

namespace App.TicketTown.Menu.Scripts.Core;

/// <summary>The calls of a house. It can be left whatever fails, so it deals with failures itself.</summary>
public readonly struct TicketTownApi
{
    public Task<LpActivityArea.GetResponse> GetActivityArea(IApi api, string label) => Call<LpActivityArea.GetResponse>(
        api, "activityarea_get", new LpActivityArea.GetRequest { Label = label, LearningPathVersion = VersionInfo.LearningPathVersion });

    /// <param name="category">Or <see cref="TicketTownDataModel.Everything"/>.</param>
    public Task<LpActivityArea.EnumerateActivitiesResponse> EnumerateActivities(IApi api, string label, string category, int limit, int offset) =>
        Call<LpActivityArea.EnumerateActivitiesResponse>(api, "activityarea_enumerateactivities", new LpActivityArea.EnumerateActivitiesRequest
        {
            Limit = limit,
            Offset = offset,
            Label = label,
            Category = category,
            LearningPathVersion = VersionInfo.LearningPathVersion,
        });

    public Task<LpActivityArea.EnumerateResponse> EnumerateActivityArea(IApi api, int limit, int offset) => Call<LpActivityArea.EnumerateResponse>(
        api, "activityarea_enumerate", new LpActivityArea.EnumerateRequest { Limit = limit, Offset = offset, LearningPathVersion = VersionInfo.LearningPathVersion });

    /// <summary>Has those that were played in the town, even for no stars.</summary>
    public Task<PsActivity.GetStarsEarnedResponse> GetStarsEarned(IApi api, string childProfileUuid, IEnumerable<int> activityIds) =>
        Call<PsActivity.GetStarsEarnedResponse>(api, "activity_get_stars_earned", new PsActivity.GetStarsEarnedRequest
        {
            ProfileUuid = childProfileUuid,
            ActivityIds = { activityIds },
            LearningEnvironment = PsActivityTicketing.LearningEnvironment.FreePlay,
        });

    public Task<PsProfile.GetResponse> GetProfile(IApi api, string childProfileUuid) => Call<PsProfile.GetResponse>(
        api, "profile_get", new PsProfile.GetRequest { ProfileUuids = { childProfileUuid }, IncludeTicketsCount = true });

    private static Task<T> Call<T>(IApi api, string endpoint, IMessage request) where T : IMessage<T>, new() =>
        api.RequestProtobuf<T>(endpoint, request.ToByteArray(), RequestArgs.Usual with { HandlesRefusal = true }, isCritical: false);
}
