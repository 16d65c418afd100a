using App.Account;
using App.CoreServices.Identity;
using Kivo.Server;
using Zerin.Engine;
using Zerin.State;

namespace Kivo.Tests.Services;

public sealed class RoutingTests : IDisposable
{
    private readonly TestHome _home = new();

    public void Dispose() => _home.Dispose();

    /// <summary>Whatever the service says to the first question, the family is there again at the next start.</summary>
    [Theory]
    [InlineData("Account/Get/", 117408, null)]
    [InlineData("Profile/Get/", 123502, null)]
    [InlineData("Account/Get/", 500, null)]
    [InlineData("Profile/Get/", 117117, null)]
    [InlineData("Account/Get/", null, 500)]
    public void No_failure_costs_a_family_its_account(string call, int? code, int? status)
    {
        string? account;
        using (var game = new GameHarness(_home))
        {
            game.RunUntilScene("Onboarding");
            account = GlobalContext.Need<AccountModel>().AccountUuid;
            Preferences.SetString("choice", "kept");
        }

        _home.Service.Troubles.Add(new Trouble { At = call, RefusalCode = code, Status = status });
        using (var game = new GameHarness(_home))
        {
            game.RunUntil(() => game.Reads("Something went wrong") || game.Reads("can't reach"), 60, "an explanation");
            Assert.False(game.Game.IsQuitAsked);
        }

        _home.Service.Troubles.Clear();
        using var next = new GameHarness(_home);
        next.RunUntilScene("Onboarding");
        Assert.Equal(account, GlobalContext.Need<AccountModel>().AccountUuid);
        Assert.Equal("kept", Preferences.GetString("choice"));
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
