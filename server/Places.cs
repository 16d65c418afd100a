using System.Globalization;
using Kivo.Server;
using Kivo.Server.Pages;
using Kivo.Server.Rpc;

[assembly: Subsystem<Places>]

namespace Kivo.Server;

/// <summary>
/// Tells the game where everything is. It puts addresses together without adding a slash: the root ends
/// without one, every path begins with one. These are the first three web services; another one answers this in its own folder.
/// </summary>
internal sealed class Places : ISubsystem
{
    private const string Thumbnail = "/content/thumbnails/{{activity_id}}.png";
    private const string Icon = "/content/icons/{{activity_type}}.png";
    private const string WelcomeVideo = "/content/videos/welcome.film";
    private const string ParentVideo = "/content/videos/parents.film";
    private const string Interstitial = "/content/activities/1.2/Desktop/arrival-{{environment_label}}.film";

    public static string ThumbnailOf(int activity) =>
        Thumbnail.Replace("{{activity_id}}", activity.ToString(CultureInfo.InvariantCulture), StringComparison.Ordinal);

    public void AddTo(Operations operations, ServiceParts parts)
    {
        operations.Serve<AcResource.EnumerateRequest, AcResource.EnumerateResponse>((call, _) => ForAccounts(call, parts));
        operations.Serve<LpResource.EnumerateRequest, LpResource.EnumerateResponse>((call, _) => ForLearning(call, parts.Address()));
        operations.Serve<CoResource.EnumerateRequest, CoResource.EnumerateResponse>((call, _) => ForAnnouncements(call, parts.Address()));
    }

    /// <summary>In the family's language, where the pack has it.</summary>
    private static string ParentVideoOf(LocalServiceOptions options)
    {
        var translated = ParentVideo.Replace(".film", $"-{options.Language.Split('-')[0].ToLowerInvariant()}.film", StringComparison.Ordinal);
        return File.Exists(options.ContentFolder + translated) ? translated : ParentVideo;
    }

    private static AcResource.EnumerateResponse ForAccounts(Call call, ServiceParts parts)
    {
        var root = parts.Address();

        // No page gets the session's token: an address is seen by the browser and its history.
        var parents = root + FamilyPage.Address + (call.FindAccount(call.Token) is { } account ? $"?{FamilyPage.Key}={parts.Keys.KeyOf(account)}" : "");
        var download = new AcResource.DownloadAppUrl { Mac = root + "/store", Win = root + "/store" };
        return new AcResource.EnumerateResponse
        {
            ReferenceTimestamp = SecondsOf(call),
            ApiDomains = new AcResource.ApiDomains
            {
                ApiRootUrl = root,
                ApiServiceUrl = root + "/ws",
                CdnRootUrl = root,
                ParentSectionUrl = parents,
                TovRootUrl = root,
                InternalServiceUrl = root,
            },
            ExternalUrls = new AcResource.ExternalUrls
            {
                ParentSectionUrl = parents,
                DownloadAppUrl = download,
                DesktopInstallerUrl = download,
                AppForInstallerUrl = download,
                KillswitchUrl = root + "/update",
                CustomerSupportUrl = root + "/support",
                ErrorPageUrl = root + "/error",
            },
            ContentPaths = new AcResource.ContentPaths
            {
                ThumbnailUrl = Thumbnail,
                ActivityTypeIcon = Icon,
                ChildLpIntroVideo = WelcomeVideo,
                ParentOnboardingIntroVideo = ParentVideoOf(parts.Options),
            },
        };
    }

    private static LpResource.EnumerateResponse ForLearning(Call call, string root) => new()
    {
        ReferenceTimestamp = SecondsOf(call),
        ApiDomains = new LpResource.ApiDomains
        {
            ApiRootUrl = root,
            ApiServiceUrl = root + "/ws",
            CdnRootUrl = root,
            ParentSectionUrl = root + "/parents",
        },
        ContentPaths = new LpResource.ContentPaths
        {
            ThumbnailUrl = Thumbnail,
            ActivityTypeIcon = Icon,
            ChildLpIntroVideo = WelcomeVideo,
            LearningPathInterstitial = Interstitial,
        },
    };

    private static CoResource.EnumerateResponse ForAnnouncements(Call call, string root) => new()
    {
        ReferenceTimestamp = SecondsOf(call),
        ApiDomains = new CoResource.ApiDomains
        {
            ApiRootUrl = root,
            ApiServiceUrl = root + "/ws",
            CdnRootUrl = root,
            InternalServiceUrl = root,
        },
    };

    private static int SecondsOf(Call call) => (int)call.Now.ToUnixTimeSeconds();
}
