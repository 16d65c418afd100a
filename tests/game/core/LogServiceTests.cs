/*
 * Logs through the LogService of a running game and reads from the simulated network what was sent
 * to the error address. Of the four entries two go out: the trace, because its tag was lowered to
 * Verbose, and the exception.
 */
using System.Text;
using App.CoreServices.Logging;
using Zerin.State;

namespace Kivo.Tests.Core;

public sealed class LogServiceTests
{
    [Fact]
    public void Only_errors_reach_the_makers_unless_a_tag_asks_for_more()
    {
        using var game = new GameHarness();
        game.RunUntil(static () => GlobalContext.Context.Find<LogService>() is not null);
        var log = GlobalContext.Need<LogService>();
        log.SetMinApiLogLevel(LogService.LogLevel.Verbose, "puzzle");

        log.Warning("not sent");
        log.Verbose("a trace", "puzzle");
        log.Exception(new InvalidOperationException("It broke."));
        // After the reset the tag has no level of its own any more, so the same kind of entry
        // stays at home.
        log.ResetMinApiLogLevel("puzzle");
        log.Verbose("not sent either", "puzzle");
        game.Run(1);

        var records = game.Network.Sent.Where(static request => request.Url.Contains("Error/Log", StringComparison.Ordinal))
            .Select(static request => Encoding.UTF8.GetString(request.Body ?? [])).ToArray();
        Assert.Equal(2, records.Length);
        // A verbose entry travels as INFO.
        Assert.Contains("\"log_level\":\"INFO\",\"code\":0,\"message\":\"a trace\",\"tag\":\"puzzle\"", records[0], StringComparison.Ordinal);
        Assert.Contains("\"message\":\"InvalidOperationException: It broke.\"", records[1], StringComparison.Ordinal);
        Assert.DoesNotContain("App.CoreServices.Logging", records[0], StringComparison.Ordinal);
    }
}
