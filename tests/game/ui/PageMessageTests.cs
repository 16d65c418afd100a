using App.CoreServices.Webview;

namespace Kivo.Tests.Ui;

public sealed class PageMessageTests
{
    [Theory]
    [InlineData("location://navigate?href=a.example%2Fb%3Fc%3D1&schema=https&openInBrowser=true", "browser https://a.example/b?c=1")]
    [InlineData("location://navigate?href=a.example&schema=https&showParentGate=true&openInBrowser=true", "gate browser https://a.example/")]
    [InlineData("location://navigate?href=a.example&schema=https&showParentGate=True&openInBrowser=true", "browser https://a.example/")]
    [InlineData("location://navigate?href=%2Fetc%2Fpasswd&schema=file&openInBrowser=true", "")]
    [InlineData("location://navigate?href=a.example", "")]
    [InlineData("session://login?internal_token=a&token=bc%3D%3D", "login a bc== closed")]
    [InlineData("session://login?token=bc==", "login  bc== closed")]
    [InlineData("session://login?token=", "")]
    [InlineData("webview://close/", "message closed")]
    [InlineData("webview://other?a=1", "message")]
    [InlineData("event://anything", "")]
    [InlineData("nonsense", "")]
    public void A_page_gets_what_it_asks_for_and_no_more(string message, string effects)
    {
        using var game = new SampleStage();
        var seen = new List<string>();
        var service = new WebviewService();
        service.DisplayParentGate += () =>
        {
            seen.Add("gate");
            service.ParentGateSucceed();
        };
        service.TokenReceived += (internalToken, token, _) => seen.Add($"login {internalToken} {token}");
        service.WebviewMessageReceived += _ => seen.Add("message");
        service.Closed += () => seen.Add("closed");

        service.SimulateAppCall(new PageMessage(message));
        game.Run(0.1);

        seen.AddRange(game.OpenedPages.Select(static page => $"browser {page}"));
        Assert.Equal(effects, string.Join(' ', seen));
        Assert.Equal(effects.EndsWith("closed", StringComparison.Ordinal), service.WebViewDestroyed());
    }
}
