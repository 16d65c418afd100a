using App.CoreServices.Identity;
using Kivo.Server;

namespace Kivo.Tests.Services;

public sealed class RoutingTests : IDisposable
{
    private readonly TestHome _home = new();

    public void Dispose() => _home.Dispose();

    /// <summary>The call that goes wrong, the refusal or the status, whether the device keeps its account, and whether the game ends.</summary>
    [Theory]
    [InlineData("Account/Get/", 117408, null, false, true)]
    [InlineData("Profile/Get/", 117408, null, false, true)]
    [InlineData("Account/Get/", null, 500, true, false)]
    [InlineData("Profile/Get/", null, 500, true, false)]
    public void Only_a_refusal_costs_the_device_its_account(string call, int? code, int? status, bool keepsAccount, bool ends)
    {
        _home.Service.Troubles.Add(new Trouble { At = call, RefusalCode = code, Status = status });
        using (var game = new GameHarness(_home))
        {
            game.RunUntil(() => game.Game.IsQuitAsked || game.Network.Sent.Any(static sent => sent.Url.EndsWith("healthcheck.php", StringComparison.Ordinal)), 30);
            game.Run(seconds: 2);
            Assert.Equal(ends, game.Game.IsQuitAsked);
        }

        using var next = new ServiceFixture(_home);
        Assert.Equal(keepsAccount, next.Identity.AccountSeed.Length > 0);
    }

    [Fact]
    public void A_new_device_begins_with_the_onboarding_and_keeps_its_account()
    {
        var seeds = new HashSet<string>();
        for (var visit = 0; visit < 2; visit++)
        {
            using var game = new GameHarness(_home);
            game.RunUntilScene("Onboarding");
            seeds.Add(new IdentityModel().AccountSeed);
        }

        Assert.Single(seeds);
        Assert.DoesNotContain("", seeds);
    }
}
