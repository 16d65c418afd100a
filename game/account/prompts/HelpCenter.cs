using App.Utilities;
using Zerin.Engine;
using Zerin.State;

namespace App.Feedback.Scripts;

/// <summary>The pages of customer care, in the system's browser. Ask for a grown-up first.</summary>
internal static class HelpCenter
{
    public static void Open() => Application.OpenUrl(GlobalContext.Need<ApiUrl>().External.CustomerSupportUrl);
}
