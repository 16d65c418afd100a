/*
 * Checks where the session token is kept and what the authentication service makes of the server's
 * answers. The test home outlives the fixtures, so a second ServiceFixture on it, or a new
 * IdentityModel, shows what was really stored and not just held in memory. Listen writes the
 * service's events into one list, which lets the tests compare their order as well.
 */
using App.CoreServices.Identity;
using Google.Protobuf;
using Kivo.Server;
using Zerin.Engine;

namespace Kivo.Tests.Services;

public sealed class IdentityTests : IDisposable
{
    private readonly TestHome _home = new();

    public void Dispose() => _home.Dispose();

    [Fact]
    public void A_session_lasts_until_the_next_game_and_never_stands_among_the_preferences()
    {
        // The first game must be disposed before the next one opens, as if the child had closed
        // it.
        using (var game = new ServiceFixture(_home))
        {
            game.Identity.Token = "session";
        }

        using var next = new ServiceFixture(_home);
        Assert.Equal("session", next.Identity.Token);
        Assert.False(Preferences.HasKey("token"));

        next.Identity.Token = "";
        // A new model has to read the stored value, so this shows that clearing the token reached
        // the store.
        Assert.Equal("", new IdentityModel().Token);
    }

    [Fact]
    public void A_token_of_an_earlier_version_moves_to_the_secrets()
    {
        using var game = new ServiceFixture(_home);
        Preferences.SetString("token", "old");

        // Reading the token is what moves it, so this line has to come before the two checks
        // below.
        Assert.Equal("old", game.Identity.Token);
        Assert.False(Preferences.HasKey("token"));
        Assert.Equal("old", new IdentityModel().Token);
    }

    [Fact]
    public void A_valid_session_is_stored_and_told_before_it_is_logged()
    {
        using var game = new ServiceFixture(_home);
        var request = new AcAccount.CreateFreemiumAccountRequest { Username = "seed" }.ToByteArray();
        // A real account is made first, because the service must know the token for the session to
        // be confirmed.
        var account = game.Await(game.Api.RequestProtobuf<AcAccount.CreateFreemiumAccountResponse>("account_create_freemium", request));
        var (service, told) = Listen(game.Identity);
        game.Identity.Token = account.Token;

        var (isSuccess, accountUuid) = game.Await(service.AuthenticateSession(game.Api, "", "", ""));

        Assert.True(isSuccess);
        Assert.Equal(["success", "logged True"], told);
        Assert.False(string.IsNullOrEmpty(accountUuid));
        Assert.NotEqual("", game.Identity.Token);
    }

    /// <summary>A refusal is an answer; a lost connection is none.</summary>
    [Theory]
    [InlineData(117408, "False", "logged False, failure")]
    [InlineData(null, "NoConnectionException", "")]
    public void A_session_that_is_not_confirmed_keeps_its_token(int? code, string result, string events)
    {
        using var game = new ServiceFixture(_home);
        // One of the two is set: a code makes the service refuse, and without a code it fails with
        // 500 for any method, which the game takes for a lost connection.
        _home.Service.Troubles.Add(new Trouble { RefusalCode = code, Status = code is null ? 500 : null });
        game.Identity.Token = "mine";
        var (service, told) = Listen(game.Identity);

        var call = service.AuthenticateSession(game.Api, null, null, null);
        // Starts as true, so "False" can come only from an answer and not from a call that threw.
        var isSuccess = true;
        var failure = Record.Exception(() => isSuccess = game.Await(call).IsSuccess);

        Assert.Equal(result, failure?.GetType().Name ?? $"{isSuccess}");
        Assert.Equal(events, string.Join(", ", told));
        // Neither outcome may cost the family its login.
        Assert.Equal("mine", game.Identity.Token);
    }

    [Theory]
    [InlineData(null, true)]
    [InlineData(1, true)]
    [InlineData(123118, false)]
    public void Only_a_clear_answer_shuts_a_version_out(int? code, bool isSupported)
    {
        using var game = new ServiceFixture(_home);
        // Without a code the service answers as usual. A refusal with 1 still leaves the version
        // supported; 123118 is the one row that shuts it out.
        if (code is not null)
        {
            _home.Service.Troubles.Add(new Trouble { RefusalCode = code });
        }

        var answer = game.Await(new AuthenticationService(game.Identity).AuthenticateAppVersion(game.Api, "1.0.0"));

        Assert.Equal(isSupported, answer.IsSupported);
    }

    /// <summary>
    /// Must be called before the authentication starts, or its events would be missed. The handlers
    /// share one list, so "logged False, failure" also fixes which came first.
    /// </summary>
    private static (AuthenticationService Service, List<string> Told) Listen(IdentityModel identity)
    {
        var told = new List<string>();
        var service = new AuthenticationService(identity);
        service.OnAuthenticationSuccess += (_, _) => told.Add("success");
        service.OnLogAuthentication += (_, _, _, isSuccess) => told.Add($"logged {isSuccess}");
        service.OnAuthenticationFailure += () => told.Add("failure");
        return (service, told);
    }
}
