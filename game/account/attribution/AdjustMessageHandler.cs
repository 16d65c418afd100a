using AdjustWrapper;
using App.CoreServices.Webview;
using Zerin.Engine;

namespace ThirdParty.Adjust;

/// <summary>Answers a login page that asks where the family comes from.</summary>
public sealed class AdjustMessageHandler(WebviewService webviewService, AdjustService? adjustService) : IWebviewMessageHandler
{
    public string GetScheme() => "webview";

    public string GetPath() => "adjustAttributionData";

    /// <summary>The answer carries no id, and so counts as no success.</summary>
    public void HandleMessage(Uri uri)
    {
        if (adjustService is not null)
        {
            var answer = new WebViewMessage<AdjustAttributionResponse>(GetFirstQueryParam(uri.Query), new AdjustAttributionResponse(""));
            webviewService.PostMessage(answer with { success = false, error = 0 });
        }
    }

    private static string GetFirstQueryParam(string queryString)
    {
        if (queryString.Length == 0)
        {
            return "";
        }

        var pair = queryString[1..].Split('&')[0].Split('=');
        if (pair.Length > 1 && pair[1].Length > 0)
        {
            return pair[1];
        }

        Log.Error($"Possible malformed query string: {queryString} \n Cannot find a valid query parameter value.");
        return "";
    }
}
