using App.CoreServices.Webview;
using App.Utilities;
using Zerin.State;

namespace App.Feedback.Scripts;

/// <summary>The pages of customer care. Ask for a grown-up first.</summary>
internal static class HelpCenter
{
    public static void Open() => WebviewService.CreateSafeBrowsingInstance(GlobalContext.Need<ApiUrl>().External.CustomerSupportUrl);
}
