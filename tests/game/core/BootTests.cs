using App.Account;
using App.Bootloader;
using App.Core.Bootloader;
using App.ErrorHandler.Scripts;
using App.SplashScreen;
using Google.Protobuf;
using Google.Protobuf.WellKnownTypes;
using Kivo.Server;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;

namespace Kivo.Tests.Core;

public sealed class BootTests : IDisposable
{
    private const string Restart = "Try again";

    private readonly TestHome _home = new();

    private static string Page =>
        GlobalContext.Context.Find<Navigator>() is { Count: > 0 } navigator ? navigator.TopItem.GetNavigationId() : "";

    private static string? Account => GlobalContext.Context.Find<AccountModel>()?.AccountUuid;

    public void Dispose() => _home.Dispose();

    [Fact]
    public void A_family_keeps_its_account_from_one_start_to_the_next_and_when_its_session_is_refused()
    {
        var accounts = new List<string?>();
        for (var start = 0; start < 3; start++)
        {
            using var game = Start();
            if (start == 2)
            {
                Secrets.Set("token", "nobody knows this one");
            }

            RunToFirstPage(game);
            accounts.Add(Account);
            Assert.Equal(start != 1, game.Network.Sent.Any(static request => request.Url.Contains("CreateFreemium", StringComparison.Ordinal)));
        }

        Assert.NotNull(accounts[0]);
        Assert.Single(accounts.Distinct());
    }

    [Fact]
    public void Every_way_leads_to_a_screen_that_is_there()
    {
        using var game = Start();
        var navigator = new BootstrapNavigation().Bootstrap();
        Assert.DoesNotContain(navigator.RouteGenerator.Routes.Keys, route => !navigator.CanOpen(route));
    }

    [Fact]
    public void Without_accounts_of_their_own_families_are_asked_to_sign_in()
    {
        using var game = Start(settings => settings.Replace("\"auto_account_creation\": true", "\"auto_account_creation\": false", StringComparison.Ordinal));

        RunToFirstPage(game);

        Assert.Equal("LoginScene", Page);
    }

    [Theory]
    [InlineData(PlatformKind.Android, "KillSwitchPage")]
    [InlineData(PlatformKind.Windows, "Onboarding")]
    public void A_version_that_is_too_old_ends_on_its_page_on_phones_only(PlatformKind platform, string page)
    {
        _home.Service.Troubles.Add(new Trouble { At = "ValidateAppVersion", RefusalCode = 123118 });
        using var game = Start(platform: platform);
        game.Network.Answer("Android/catalog.json", """{ "assets": {} }""");

        RunToFirstPage(game);

        Assert.Equal(page, Page);
    }

    [Theory]
    [InlineData("127.0.0.1", "The game can't reach its data right now.")]
    [InlineData("CreateFreemium", "The game can't reach its data right now.")]
    [InlineData("catalog.json", "The game can't reach its data right now.")]
    public void Whoever_waits_in_vain_can_begin_again(string brokenAddress, string words)
    {
        using var game = Start();
        game.Network.Refuse(brokenAddress);
        game.Network.Refuse("healthcheck");
        game.RunUntil(() => game.Reads(words), 60, "an explanation");
        Assert.Equal("", Page);

        game.Network.Heal();
        game.Run(1);
        game.Click(Restart);

        RunToFirstPage(game);
        Assert.False(game.Reads(words));
    }

    [Fact]
    public void A_start_that_failed_gives_its_catalog_back()
    {
        using var game = Start();
        game.Network.Answer("kivo-engine-content/1.2/Desktop/catalog.json", """{ "assets": { "apple": { "file": "apple.svg" } } }""");
        game.Network.Refuse("learningpath/");
        game.Network.Refuse("healthcheck");
        game.RunUntil(() => Assets.Exists("apple") && game.Reads("The game can't reach its data right now."), 60, "an explanation");
        game.Run(1);

        game.Click(Restart);
        game.RunUntilScene(SplashScene.Name);
        game.Step();

        Assert.False(Assets.Exists("apple"));
    }

    /// <summary>Answers to the check of the session that nobody else has an answer to.</summary>
    [Theory]
    [InlineData("no account")]
    [InlineData("nothing")]
    [InlineData("a refusal that is left to the caller")]
    public void A_session_that_is_not_confirmed_leaves_nobody_waiting(string answer)
    {
        using var game = Start();
        if (answer == "a refusal that is left to the caller")
        {
            _home.Service.Troubles.Add(new Trouble { At = "Session/Validate/", RefusalCode = ErrorCodes.MissingDeviceID });
        }
        else
        {
            var reply = new LibraryResponse.ResponseObj { Success = true, Payload = Any.Pack(new AcSession.ValidateResponse { Token = "x" }) };
            game.Network.Answer("Session/Validate/", answer == "nothing" ? [] : reply.ToByteArray());
        }

        game.RunUntil(() => game.Reads("Something went wrong"), 60, "an explanation");
    }

    [Fact]
    public void A_mistake_in_the_games_own_files_is_explained_too()
    {
        using var game = Start(static _ => "{}");

        game.RunUntil(() => game.Reads("Something went wrong"), 20, "an explanation");
    }

    [Fact]
    public void Parents_read_why_there_is_no_service_and_which_folder_it_needs()
    {
        using var game = Start();
        var failure = new CannotStartException("start_no_saving", "/home/ann/kivo", new IOException("No space left."));
        StartOptions.Current = new() { Servers = Task.FromException<ServerOverrides>(failure) };

        game.RunUntil(() => game.Reads("make room on the disk") && game.Reads("/home/ann/kivo"), 20, "an explanation");
        game.Run(1);
        game.Click("Close the game");
        game.Step(2);

        Assert.True(game.Game.IsQuitAsked);
    }

    private static void RunToFirstPage(GameHarness game) => game.RunUntil(static () => Page.Length > 0, 60, "the first page");

    private GameHarness Start(Func<string, string>? changeSettings = null, PlatformKind platform = PlatformKind.Linux)
    {
        const string Settings = "BuildVariantSettings/build_variant_settings.json";
        var shipped = new MemoryFolder();
        foreach (var file in _home.Folders.Shipped.List())
        {
            shipped.Write(file, _home.Folders.Shipped.Read(file));
        }

        shipped.WriteText(Settings, (changeSettings ?? (static same => same))(shipped.ReadText(Settings) ?? ""));
        var game = new GameHarness(_home, isInstant: false, change: devices => devices with
        {
            Folders = devices.Folders with { Shipped = shipped },
            Platform = new Platform(platform),
        });
        foreach (var scene in new[] { "Onboarding", "LoginScene", "OutOfDateMobile" }.Where(static scene => !Scene.Exists(scene)))
        {
            Scene.Register(scene, static () => []);
        }

        return game;
    }
}
