using System.Globalization;
using Kivo.Server.Rpc;

namespace Kivo.Server;

/// <summary>
/// Tells the game where everything is. It puts addresses together without adding a slash: the root ends
/// without one, every path begins with one.
/// </summary>
internal sealed class Places(Func<string> address)
{
    private const string Thumbnail = "/content/thumbnails/{{activity_id}}.png";
    private const string Icon = "/content/icons/{{activity_type}}.png";
    private const string WelcomeVideo = "/content/videos/welcome.mp4";
    private const string ParentVideo = "/content/videos/parents.mp4";
    private const string Interstitial = "/content/videos/interstitial-{{environment_label}}.mp4";

    public static string ThumbnailOf(int activity) =>
        Thumbnail.Replace("{{activity_id}}", activity.ToString(CultureInfo.InvariantCulture), StringComparison.Ordinal);

    public void AddTo(Operations operations)
    {
        operations.Serve<AcResource.EnumerateRequest, AcResource.EnumerateResponse>((call, _) => ForAccounts(call));
        operations.Serve<LpResource.EnumerateRequest, LpResource.EnumerateResponse>((call, _) => ForLearning(call));
        operations.Serve<CoResource.EnumerateRequest, CoResource.EnumerateResponse>((call, _) => ForAnnouncements(call));
    }

    private AcResource.EnumerateResponse ForAccounts(Call call)
    {
        var root = address();
        // No page gets the session's token: an address is seen by the browser and its history.
        var parents = root + "/parents";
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
                ParentOnboardingIntroVideo = ParentVideo,
            },
        };
    }

    private LpResource.EnumerateResponse ForLearning(Call call) => new()
    {
        ReferenceTimestamp = SecondsOf(call),
        ApiDomains = new LpResource.ApiDomains
        {
            ApiRootUrl = address(),
            ApiServiceUrl = address() + "/ws",
            CdnRootUrl = address(),
            ParentSectionUrl = address() + "/parents",
        },
        ContentPaths = new LpResource.ContentPaths
        {
            ThumbnailUrl = Thumbnail,
            ActivityTypeIcon = Icon,
            ChildLpIntroVideo = WelcomeVideo,
            LearningPathInterstitial = Interstitial,
        },
    };

    private CoResource.EnumerateResponse ForAnnouncements(Call call) => new()
    {
        ReferenceTimestamp = SecondsOf(call),
        ApiDomains = new CoResource.ApiDomains
        {
            ApiRootUrl = address(),
            ApiServiceUrl = address() + "/ws",
            CdnRootUrl = address(),
            InternalServiceUrl = address(),
        },
    };

    private static int SecondsOf(Call call) => (int)call.Now.ToUnixTimeSeconds();
}
