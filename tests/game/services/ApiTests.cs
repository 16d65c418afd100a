/*
 * Calls the game's api against a test service, often after spoiling an answer in advance, and
 * checks what the caller gets, which events are told and what went over the network. Trouble is
 * ordered in two places: the service's Troubles list makes the server refuse, fail or lose a
 * reply, while the Network object delays or replaces an answer. So a test sets up its trouble
 * first, then starts the call, waits for it with Await, and reads Network.Sent or Events last.
 * xUnit makes a new instance, and with it a new fixture, for each test case.
 */
using Google.Protobuf;
using Kivo.Api;
using Kivo.Server;
using Zerin.Engine;

namespace Kivo.Tests.Services;

public sealed class ApiTests : IDisposable
{
    private readonly ServiceFixture _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>What is wrong, whether the game can do without, then the error, the event, and the attempts that were made.</summary>
    [Theory]
    [InlineData("refused", true, "ApiException 7: ", "validate_app_version refused with 7", 1)]
    [InlineData("refused", false, "ApiException 7: ", "validate_app_version refused with 7", 1)]
    [InlineData("service down", true, "ServiceOutageException: One or more services", "validate_app_version failed with ServiceOutageException", 6)]
    [InlineData("service down", false, "ApiException 0: One or more services", "", 6)]
    [InlineData("server down", true, "NoConnectionException: There was a network connection issue", "validate_app_version failed with NoConnectionException", 6)]
    [InlineData("server down", false, "ApiException 0: There was a network connection issue", "", 6)]
    [InlineData("server gone", true, "NoConnectionException: There was a network connection issue", "validate_app_version failed with NoConnectionException", 6)]
    [InlineData("slow", true, "ServiceOutageException: One or more services", "validate_app_version failed with ServiceOutageException", 6)]
    [InlineData("empty answer", true, "ApiException 0: No error message was returned from the api", "", 1)]
    [InlineData("answer of another kind", true, "InvalidProtocolBufferException: ", "", 1)]
    [InlineData("down three times", true, "", "", 4)]
    public void A_call_ends_as_the_trouble_says(string trouble, bool isCritical, string error, string told, int attempts)
    {
        // The trouble has to stand before the call starts, because the first attempt must already
        // meet it.
        Make(trouble);

        var call = _game.Api.RequestProtobuf<AcSession.ValidateAppVersionResponse>("validate_app_version", Arguments.Empty, isCritical: isCritical);
        var failure = Record.Exception(() => _game.Await(call));

        // Only an ApiException carries a code, so a refusal with 7 reads "ApiException 7: ..." and
        // a lost connection "NoConnectionException: ...".
        var code = failure is ApiException refusal ? $" {refusal.ErrorCode}" : "";
        Assert.StartsWith(error, failure is null ? "" : $"{failure.GetType().Name}{code}: {failure.Message}", StringComparison.Ordinal);
        Assert.Equal(told, string.Join(", ", _game.Events));
        // Counting POST alone keeps requests of another method out of the number. "down three
        // times" gives 4: three failures and the attempt that succeeds.
        Assert.Equal(attempts, _game.Network.Sent.Count(static request => request.Method == "POST"));
    }

    [Fact]
    public void All_attempts_of_a_call_carry_one_id_and_the_next_call_another()
    {
        // The service loses one reply, so the first call needs a second attempt.
        _game.Home.Service.Troubles.Add(new Trouble { At = "CreateFreemiumAccount", LosesReply = true, Times = 1 });
        var request = new AcAccount.CreateFreemiumAccountRequest { Username = "a device" }.ToByteArray();

        _game.Await(_game.Api.RequestProtobuf<AcAccount.CreateFreemiumAccountResponse>("account_create_freemium", request));
        _game.Await(_game.Api.RequestProtobuf<LpResource.EnumerateResponse>("learning_path_enumerate", Arguments.Empty));

        var ids = _game.Network.Sent.Select(static sent => sent.Headers["Idempotency-Key"]).ToArray();
        // Two attempts of the first call and one of the second make three; the ids are compared in
        // the order of sending.
        Assert.Equal(3, ids.Length);
        Assert.Equal(ids[0], ids[1]);
        Assert.NotEqual(ids[1], ids[2]);
    }

    [Fact]
    public void A_given_token_takes_the_place_of_the_session_even_when_it_is_empty()
    {
        _game.Identity.Token = "session";
        // Null means that no token was given and the session's is sent; an empty string counts as
        // given and is sent as it is.
        foreach (var token in new[] { null, "", "other" })
        {
            _game.Await(_game.Api.RequestProtobuf<LpResource.EnumerateResponse>("learning_path_enumerate", Arguments.Empty, token: token));
        }

        Assert.Equal(["session", "", "other"], _game.Network.Sent.Select(static sent => sent.Headers["Authorization"]));
    }

    [Fact]
    public void Another_server_is_asked_for_its_own_health()
    {
        // Names under .invalid are reserved and lead to no server, so the call has to fail.
        var call = _game.Api.RequestProtobuf<AcSession.ValidateAppVersionResponse>("validate_app_version", Arguments.Empty, serverUrl: "http://other.invalid");

        Assert.Throws<NoConnectionException>(() => _game.Await(call));
        // This covers whatever was sent, the requests made after a failure too: none may go to the
        // usual server.
        Assert.All(_game.Network.Sent, static sent => Assert.StartsWith("http://other.invalid/ws/account/v1.0/", sent.Url, StringComparison.Ordinal));
    }

    /// <summary>The reply, then what the caller gets.</summary>
    [Theory]
    [InlineData("""{"success":true,"payload":{"kept":3}}""", "3")]
    [InlineData("""{"success":false,"payload":{"kept":3}}""", "Payload of type System.Collections.Generic.Dictionary")]
    [InlineData("oops", "nothing")]
    public void Json_replies_are_read_or_come_as_nothing(string reply, string expected)
    {
        _game.Network.Answer("Error/Log/init", reply);

        var call = _game.Api.RequestJson<Dictionary<string, int>>("error_log", new { });
        var got = "";
        // A null payload becomes "nothing", which keeps it apart from an exception, whose message
        // is compared instead.
        var failure = Record.Exception(() => got = _game.Await(call) is { } payload ? $"{payload["kept"]}" : "nothing");

        Assert.StartsWith(expected, failure?.Message ?? got, StringComparison.Ordinal);
    }

    [Fact]
    public void Nothing_secret_is_logged_when_a_call_fails()
    {
        var lines = new List<string>();
        // Text and stack are searched together, since a secret could stand in either.
        Log.Logged += entry => lines.Add(entry.Text + entry.Stack);
        _game.Identity.Token = "hush-hush";
        _game.Home.Service.Troubles.Add(new Trouble { At = "Account/Login", Status = 500 });
        var request = new AcAccount.LoginRequest { Username = "seed-of-the-device" };

        Assert.Throws<ServiceOutageException>(() =>
            _game.Await(_game.Api.RequestProtobuf<AcAccount.LoginResponse>("account_login", request.ToByteArray())));

        // Shows that the failing call was logged at all; without it the next check would also pass
        // on an empty list. Five are left after the first of six attempts.
        Assert.Contains(lines, static line => line.Contains("Attempts left 5", StringComparison.Ordinal));
        // Parts of the token and the name are enough for a match, so a shortened secret is found
        // as well.
        Assert.DoesNotContain(lines, static line => line.Contains("hush", StringComparison.Ordinal) || line.Contains("seed-of", StringComparison.Ordinal));
    }

    /// <summary>
    /// Turns the word of a test row into an order to the service or the network. A word without a
    /// case changes nothing, and the call would then go through undisturbed.
    /// </summary>
    private void Make(string trouble)
    {
        var orders = _game.Home.Service.Troubles;
        switch (trouble)
        {
            case "refused":
                orders.Add(new Trouble { At = "ValidateAppVersion", RefusalCode = 7 });
                break;
            case "service down":
                orders.Add(new Trouble { At = "ValidateAppVersion", Status = 500 });
                break;
            case "server down":
                // No method is named here, unlike in "service down", so the trouble isn't limited
                // to ValidateAppVersion. That is why the rows expect a lost connection here and an
                // outage there.
                orders.Add(new Trouble { Status = 503 });
                break;
            case "server gone":
                // Task.Run keeps the disposal off this thread's synchronization context, so
                // blocking on it can't hold up its own continuations.
                Task.Run(async () => await _game.Home.Service.DisposeAsync()).GetAwaiter().GetResult();
                break;
            case "slow":
                _game.Network.Delay("ValidateAppVersion", 100);
                break;
            case "empty answer":
                _game.Network.Answer("ValidateAppVersion", "");
                break;
            case "answer of another kind":
                // A well-formed, successful answer with another message type inside: unpacking it
                // as ValidateAppVersionResponse throws InvalidProtocolBufferException, and the
                // call isn't tried again.
                _game.Network.Answer("ValidateAppVersion", new LibraryResponse.ResponseObj
                {
                    Success = true,
                    Payload = Google.Protobuf.WellKnownTypes.Any.Pack(new AcSession.ValidateResponse()),
                }.ToByteArray());
                break;
            case "down three times":
                orders.Add(new Trouble { At = "ValidateAppVersion", Status = 500, Times = 3 });
                break;
        }
    }
}
