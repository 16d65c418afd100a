/*
 * Plays whole logins of a parent against the service of a test home, from the login page to the
 * scene that follows. Open starts a game with altered settings and devices; SignInOnPage makes an
 * account on the web page without the game and returns the link found there. That link enters the
 * game either as a start argument or through DeepLinkService.Receive while it runs.
 * Application.RunToken shows whether a link has made the game start again, and the shared home
 * carries accounts and sessions from one game to the next within a test.
 */
using App.Account;
using App.CoreServices.DeepLinks;
using App.CoreServices.Identity;
using Kivo.Tests.Account;
using Kivo.Tests.LearningPath;
using Kivo.Tests.Play;
using Newtonsoft.Json.Linq;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;

namespace Kivo.Tests.Services;

public sealed class LoginTests : IDisposable
{
    private const string Settings = "BuildVariantSettings/build_variant_settings.json";

    private readonly TestHome _home = new();

    public void Dispose() => _home.Dispose();

    [Fact]
    public void A_parent_signs_in_on_the_web_page_and_the_game_goes_on()
    {
        using var game = Open(makesOwnAccounts: false);
        Display.SetResolution(1920, 1080, fullScreen: true);
        game.RunUntilScene("LoginScene");
        game.RunUntil(() => game.OpenedPages.Count == 1);
        Assert.Equal($"{_home.Service.Address}/login/", game.OpenedPages[0]);
        // Full screen was switched on above; it has to be off while the page is open and back once
        // the parent has returned.
        Assert.False(Display.IsFullScreen);

        // Does what the browser would do after the login: it hands the page's link to the running
        // game.
        game.Game.Single<DeepLinkService>().Receive(DeepLink.Read(SignInOnPage(game.OpenedPages[0])));

        game.RunUntilScene("Onboarding");
        Assert.True(Display.IsFullScreen);
    }

    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void Without_a_browser_that_leads_back_a_parent_signs_in_inside_the_game(bool hasBrowser, bool takesLinks)
    {
        // Two ways to lack a browser that leads back: no page can be opened at all, or one can but
        // its link would never reach the game. Both must end on the page inside the game.
        using var game = Open(makesOwnAccounts: false, loginPath: "/login/", change: devices => devices with { OpenPage = _ => Task.FromResult(hasBrowser), TakesLinks = takesLinks });
        game.RunUntil(() => game.TryFind("Make a new account") is not null, 30, "the login page");
        // Closes the page without a login; the parent must be able to get it back.
        game.ClickWhenReady("Done");
        game.ClickWhenReady("Open again");
        game.RunUntil(() => game.TryFind("Make a new account") is not null, what: "the login page again");
        game.Run(0.5);
        game.Type("parent@example.com");
        game.Key(Key.Tab);
        game.Type("a bad password");
        game.Key(Key.Enter);
        // The refusal has to show on the page, and the same page must then still take a new
        // account.
        game.RunUntil(() => game.Reads("password is wrong"));

        game.Type("parent@example.com");
        game.Key(Key.Tab);
        game.Type("a good password");
        game.ClickWhenReady("Make a new account");
        game.ClickWhenReady("Go on");
        game.RunUntilScene("Onboarding");
    }

    [Fact]
    public void Who_signs_in_while_another_family_plays_comes_to_its_own_children()
    {
        using var game = Open(makesOwnAccounts: true, loginPath: "/login/", change: static devices => devices with { TakesLinks = false });
        game.RunUntilScene("Onboarding", 30);
        var account = GlobalContext.Need<AccountModel>();
        // Taken before the login, since the model is asked again afterwards and must then name
        // another family.
        var before = account.AccountUuid;
        GlobalContext.Need<Navigator>().PushNamed("Login");
        game.RunUntil(() => game.TryFind("Make a new account") is not null, 30, "the login page");
        game.Run(0.5);
        game.Type("parent@example.com");
        game.Key(Key.Tab);
        game.Type("a good password");
        game.ClickWhenReady("Make a new account");
        game.ClickWhenReady("Go on");
        game.RunUntilScene("Onboarding");
        Assert.NotEqual(before, account.AccountUuid);
    }

    [Fact]
    public void Who_has_signed_in_can_sign_out_again_and_finds_the_children_of_this_computer()
    {
        using var game = new PathVisit(_home);
        var own = GlobalContext.Need<AccountModel>().AccountUuid;
        game.Game.Single<DeepLinkService>().Receive(DeepLink.Read(SignInOnPage($"{_home.Service.Address}/login/")));
        // While the game starts again there may be no account model, so a missing one counts as
        // "not yet".
        game.RunUntil(() => GlobalContext.Context.Find<AccountModel>()?.AccountUuid is { } now && now != own, 60, "the family that has signed in");
        game.Arrive();
        game.Click("Menu");
        game.Run(0.5);
        game.Click("Log out");
        game.AnswerGate(isRight: true);
        // Returning to the very id noted at the start shows that the computer's own family was
        // found again and not made anew.
        game.RunUntil(() => GlobalContext.Context.Find<AccountModel>()?.AccountUuid == own, 60, "the family of this computer");
        game.Arrive();
        game.Click("Menu");
        game.Run(0.5);
        // The family of this computer has nothing to sign out of, so the menu must not offer it.
        Assert.Null(game.TryFind("Log out"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_link_of_the_login_page_can_also_start_the_game(bool makesOwnAccounts)
    {
        using var game = Open(makesOwnAccounts, arguments: SignInOnPage($"{_home.Service.Address}/login/"));

        game.RunUntilScene("Onboarding");
        Assert.Equal("", new IdentityModel().AccountSeed);

        // The link alone must be enough: no login page opens, and the link is used up so that it
        // can't act again later.
        Assert.Empty(game.OpenedPages);
        Assert.False(game.Game.Single<DeepLinkService>().HasPendingLink);
    }

    /// <summary>None of them may leave an empty screen, or wait for the next login.</summary>
    [Theory]
    [InlineData("""{"token":"stale"}""")]
    [InlineData("""{"token":""")]
    [InlineData("hello=world")]
    [InlineData("""{"sceneToLoad":"@elsewhere.invalid/"}""")]
    [InlineData("""{"sceneToLoad":".elsewhere.invalid/"}""")]
    public void After_a_link_that_leads_nowhere_the_login_page_opens(string payload)
    {
        // The payload has to be escaped, because quotes and braces can't stand in a link as they
        // are.
        using var game = Open(makesOwnAccounts: false, arguments: $"kivo://login?{Uri.EscapeDataString(payload)}");

        game.RunUntil(() => game.OpenedPages.Count > 0, 20);

        Assert.Equal("LoginScene", Scene.Active.Name);
        Assert.False(game.Game.Single<DeepLinkService>().HasPendingLink);
        Assert.DoesNotContain(game.Network.Sent, static sent => sent.Url.Contains("elsewhere", StringComparison.Ordinal));
    }

    [Fact]
    public void A_login_that_comes_while_a_child_plays_starts_the_game_again()
    {
        var link = SignInOnPage($"{_home.Service.Address}/login/");
        using var game = Open(makesOwnAccounts: false, arguments: link);
        game.RunUntilScene("Onboarding");
        var links = game.Game.Single<DeepLinkService>();
        // Belongs to the present run and is cancelled when the game starts again, so it must be
        // fetched anew after a restart.
        var run = Application.RunToken;

        // A link without a login must leave the child's game alone; the second that follows gives
        // a wrong restart time to show.
        links.Receive(DeepLink.Read("kivo://elsewhere?hello=world"));
        game.Run(seconds: 1);
        Assert.False(run.IsCancellationRequested);

        links.Receive(DeepLink.Read(SignInOnPage($"{_home.Service.Address}/login/", "other@example.com")));
        game.RunUntil(() => run.IsCancellationRequested);
        game.Step();
        run = Application.RunToken;
        // The identity model exists but the start isn't finished: this is the moment at which the
        // third login is to arrive.
        game.RunUntil(() => GlobalContext.Context.Find<IdentityModel>() is not null, 30, "the next start");
        links.Receive(DeepLink.Read(SignInOnPage($"{_home.Service.Address}/login/", "third@example.com")));
        game.RunUntilScene("Onboarding", 30);
        Assert.False(links.HasPendingLink);
        // The third login was taken up by the start already under way, without another one.
        Assert.False(run.IsCancellationRequested);
    }

    [Fact]
    public void A_link_that_is_opened_twice_leaves_the_family_where_it_is()
    {
        var link = SignInOnPage($"{_home.Service.Address}/login/");
        // The first round starts with an empty home, the second with the session that the first
        // has left there. In both the link comes twice, as the start argument and again during
        // play.
        for (var start = 0; start < 2; start++)
        {
            using var game = Open(makesOwnAccounts: false, arguments: link);
            game.RunUntilScene("Onboarding");
            var (run, family) = (Application.RunToken, GlobalContext.Need<IdentityModel>().Token);
            game.Game.Single<DeepLinkService>().Receive(DeepLink.Read(link));
            // Long enough for a restart to begin, if the repeated link caused one.
            game.Run(seconds: 5);
            Assert.False(run.IsCancellationRequested);
            Assert.Equal(family, GlobalContext.Need<IdentityModel>().Token);
        }
    }

    [Fact]
    public void A_login_that_comes_while_a_child_sees_its_stars_costs_none()
    {
        using var game = new GameHarness(_home);
        game.OpenActivity(3500);
        var child = new SkilledChild(game);
        // The stars are looked for before the child acts and again after it, so that it does
        // nothing more once they are there.
        game.RunUntil(() => game.TryFind("Stars") is not null || (child.DoSomething() && game.TryFind("Stars") is not null), 300, "the stars");

        var run = Application.RunToken;
        game.Game.Single<DeepLinkService>().Receive(DeepLink.Read(SignInOnPage($"{_home.Service.Address}/login/", "other@example.com")));
        game.RunUntil(() => run.IsCancellationRequested, 20, "the next start");

        // The login interrupts the stars, yet the end of the activity must still reach the
        // service.
        game.RunUntil(() => game.Network.Sent.Any(static sent => sent.Url.Contains("ActivitySession/End", StringComparison.Ordinal)), 20, "what was won");
        // The wins kept on disk may go once the service has them; an empty folder shows that
        // nothing is left to send.
        game.RunUntil(() => _home.Folders.Persistent.List("wins").Count == 0, 20, "the service, which has taken it,");
    }

    /// <summary>
    /// Starts a game whose settings say whether it makes accounts by itself and where its login
    /// page lies. An empty path leaves the page to the browser in these tests.
    /// </summary>
    private GameHarness Open(bool makesOwnAccounts, string loginPath = "", Func<Devices, Devices>? change = null, params string[] arguments)
    {
        // A copy in memory takes the changed settings, so the files of the home stay as they are
        // for a later game.
        var shipped = new MemoryFolder();
        foreach (var file in _home.Folders.Shipped.List())
        {
            shipped.Write(file, _home.Folders.Shipped.Read(file));
        }

        var settings = JObject.Parse(shipped.ReadText(Settings)!);
        settings["auto_account_creation"] = makesOwnAccounts;
        settings["login_mobile_resource_path"] = loginPath;
        shipped.WriteText(Settings, settings.ToString());
        // The test's own change is applied first, then arguments and folders are set over it, so a
        // change can't displace the altered settings.
        return new GameHarness(
            _home, isInstant: false, devices => (change ?? (static same => same))(devices) with { Arguments = arguments, Folders = _home.Folders with { Shipped = shipped } });
    }

    /// <summary>Makes an account on the real page, and takes the link that the page offers then.</summary>
    private static string SignInOnPage(string address, string name = "parent@example.com") => Task.Run(async () =>
    {
        using var browser = new HttpClient();
        // "create" asks for a new account, so tests that need several families pass a different
        // name for each.
        using var form = new FormUrlEncodedContent([new("name", name), new("password", "a good password"), new("do", "create")]);
        using var reply = await browser.PostAsync(new Uri(address), form);
        var page = await reply.Content.ReadAsStringAsync();
        var start = page.IndexOf("kivo://", StringComparison.Ordinal);
        // The link ends before the next quotation mark and is decoded from HTML, where a character
        // such as & is written as an entity. A page without a link makes the search throw, which
        // fails the test here.
        return System.Net.WebUtility.HtmlDecode(page[start..page.IndexOf('"', start)]);
    }).GetAwaiter().GetResult();
}
