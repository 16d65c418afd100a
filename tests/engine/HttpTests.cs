/*
 * Sends requests from a stepped game, mostly to a TinyServer on this computer, and checks outcome,
 * status, text and what went over the wire. A request finishes in a later step and never within
 * the call, so Send runs the game until its task is done. Failures come back as an outcome in the
 * result and are not thrown.
 */
namespace Zerin.Engine.Tests;

public sealed class HttpTests
{
    [Fact]
    public void An_error_of_the_server_a_refused_connection_and_a_time_out_are_told_apart()
    {
        using var broken = new TinyServer(static _ => TinyServer.Answer(500, "sorry"));
        // Gives no answer at all, so that only the time limit can end the request.
        using var silent = new TinyServer(static _ => null);
        using var game = new GameDriver();
        // An error of the server keeps its status and text; the other failures below have status 0
        // and an empty text.
        Assert.Equal((HttpOutcome.HttpError, 500, "sorry"), Send(game, new("GET", broken.Address)));
        Assert.Equal((HttpOutcome.NetworkError, 0, ""), Send(game, new("GET", "http://127.0.0.1:1/")));
        Assert.Equal((HttpOutcome.Timeout, 0, ""), Send(game, new("GET", silent.Address) { TimeoutSeconds = 1 }));
        Assert.Equal((HttpOutcome.NetworkError, 0, ""), Send(game, new("GET", "no address")));
    }

    [Fact]
    public void Headers_and_body_are_sent_as_they_stand()
    {
        var heard = "";
        using var server = new TinyServer(request =>
        {
            heard = request;
            return TinyServer.Answer(200, "ok");
        });
        using var game = new GameDriver();
        // An empty Authorization and a boundary that begins with hyphens must both go out
        // unchanged, without being dropped or rewritten.
        var result = Send(game, new("POST", server.Address + "rpc?x=1")
        {
            Body = "body"u8.ToArray(),
            Headers = new Dictionary<string, string> { ["Authorization"] = "", ["Content-Type"] = "multipart/form-data; boundary=--1" },
        });
        Assert.Equal((HttpOutcome.Success, 200, "ok"), result);
        Assert.StartsWith("POST /rpc?x=1 HTTP/1.1\r\n", heard);
        Assert.Contains("\r\nAuthorization:", heard);
        Assert.Contains("\r\nContent-Type: multipart/form-data; boundary=--1\r\n", heard);
        Assert.EndsWith("\r\n\r\nbody", heard);
    }

    [Fact]
    public void A_cancelled_request_ends_as_aborted_and_an_answer_at_hand_comes_in_a_later_step()
    {
        using var game = new GameDriver();
        using var cancel = new CancellationTokenSource();
        game.Network.Answer("/quick", "text");
        game.Network.Delay("/slow", 5);
        var quick = Http.Send(new("GET", "http://cdn/quick"), CancellationToken.None);
        var slow = Http.Send(new("GET", "http://cdn/slow"), cancel.Token);
        // The answer is prepared already, yet the caller must not see it before the next step.
        Assert.False(quick.IsCompleted);
        game.Step();
        // Result would block this thread, the one that steps the game, if the task were not done
        // by now.
        Assert.Equal("text", quick.Result.Text);

        // The slow answer is five seconds away and only a few steps are taken, so nothing but the
        // cancelling can have ended the request.
        cancel.Cancel();
        game.Step(2);
        Assert.Equal(HttpOutcome.Aborted, slow.Result.Outcome);
    }

    [Fact]
    public void What_components_report_while_the_game_quits_still_arrives()
    {
        var heard = "";
        using var server = new TinyServer(request =>
        {
            // Keeps the request open for a moment, so the game would be gone before it is heard if
            // Quit did not wait.
            Thread.Sleep(50);
            heard = request;
            return TinyServer.Answer(200, "");
        });
        using var game = new GameDriver();
        var events = new List<string>();
        new Node("Reporter", new Reporter(events)).SetParent(null);
        // The body is put together when Quitting is raised, so it holds the event only if the
        // components' OnQuit has run before. The cast takes one byte for each letter, enough for
        // plain ASCII.
        game.Game.Quitting += () => Loop.Forget(Http.Send(
            new("POST", server.Address) { Body = [.. string.Join(',', events).Select(static letter => (byte)letter)] }, CancellationToken.None));
        Send(game, new("GET", server.Address)); // The very first request takes a busy computer longer than the end may last.
        game.Quit();
        Assert.EndsWith("\r\n\r\nlast event", heard);
    }

    private static (HttpOutcome, int, string) Send(GameDriver game, HttpRequest request)
    {
        var sending = Http.Send(request, CancellationToken.None);
        Assert.False(sending.IsCompleted);
        // The limit counts game time, which passes with the steps and not with the clock on the
        // wall, hence its generous size.
        game.RunUntil(() => sending.IsCompleted, maxSeconds: 100);
        return (sending.Result.Outcome, sending.Result.Status, sending.Result.Text);
    }

    private sealed class Reporter(List<string> events) : Component
    {
        protected internal override void OnQuit() => events.Add("last event");
    }
}
