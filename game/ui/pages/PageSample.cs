using App.CoreServices.Webview;
using Zerin.Engine;

namespace App.UI.Pages;

/// <summary>A page that can't be had, since no address is known here.</summary>
public static class PageSample
{
    public static IEnumerable<Node> Build()
    {
        var address = Application.Arguments.FirstOrDefault(static word => word.StartsWith("http", StringComparison.Ordinal)) ?? "http://127.0.0.1:9/";
        Loop.Forget(new WebviewService(new WebviewServiceArgs { ShowToolbar = true }).LoadRoute(new WebViewFeatureRequest(address, false), false, ""));
        return [];
    }
}
