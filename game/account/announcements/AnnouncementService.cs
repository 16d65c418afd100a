using App.Account;
using App.Utilities;
using Kivo.Analytics;
using Kivo.Api;

namespace App.Announcements.Scripts;

/// <summary>The news for the child who plays. It is bound until they were shown, which happens once a run.</summary>
public sealed class AnnouncementService(IApi api, AccountModel account, AnalyticService analytics)
{
    public AnnouncementBootstrapper Bootstrapper { get; } = new(api);

    /// <summary>Null until they were loaded.</summary>
    public AnnouncementModel? Model { get; private set; }

    public AnnouncementAnalytics? Analytics { get; private set; }

    /// <summary>From the beginning of <see cref="Initialize"/>; false again when the server refused.</summary>
    public bool IsInitalized { get; private set; }

    public bool HasAnnouncementsToShow => Model?.GetAnnouncementsWithRemainingViews().Length > 0;

    public async Task Initialize(int limit, int offset)
    {
        IsInitalized = true;
        try
        {
            var resources = await Bootstrapper.ResourceEnumerate();
            var reply = await Bootstrapper.EnumerateAnnouncements(limit, offset);
            Model = new AnnouncementModel(
                resources.ApiDomains.CdnRootUrl,
                reply.Announcements,
                account.ProfileModel.ActiveProfileUuid ?? "",
                account.AccountUuid ?? "");
            Analytics = new AnnouncementAnalytics(analytics);
        }
        catch (ApiException e)
        {
            DebugHelpers.Warning(e.Message);
            IsInitalized = false;
        }
    }
}
