using Zerin.Engine;

namespace App.CoreServices.Webview;

/// <summary>The look of the card that shows web pages.</summary>
internal static class WebCardTemplate
{
    public static WebCard Make(WebviewServiceArgs args)
    {
        var card = new WebCard { ShowsToolbar = args.ShowToolbar };
        var node = new UiNode("Webview", new Canvas(), new CanvasGroup(), card);
        node.SetParent(null);
        return card;
    }
}
