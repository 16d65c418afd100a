using Kivo.Api;
using Zerin.State;

namespace Kivo.Tests.Account;

/// <summary>The parents' page in a browser beside the game.</summary>
internal static class ParentsPage
{
    /// <param name="game">Of the family.</param>
    /// <param name="change">What is clicked: "hide" or "show". Nothing opens the page alone.</param>
    /// <param name="child">The child's uuid.</param>
    /// <returns>What the page says then.</returns>
    public static string Open(GameHarness game, string change = "", string child = "")
    {
        var call = GlobalContext.Need<IApi>().RequestProtobuf<AcResource.EnumerateResponse>("account_enumerate", Arguments.Empty);
        game.RunUntil(() => call.IsCompleted, what: "the address of the parents' page");
        using var browser = new HttpClient(new SocketsHttpHandler { UseProxy = false });
        using var page = browser.Send(new(HttpMethod.Get, $"{call.GetAwaiter().GetResult().ExternalUrls.ParentSectionUrl}{(change.Length > 0 ? $"&{change}={child}" : "")}"));
        using var text = new StreamReader(page.Content.ReadAsStream());
        return text.ReadToEnd();
    }
}
