using System.Text;

namespace Zerin.Engine;

/// <summary>
/// A network that fails on request. A rule counts for all addresses that contain its text, the latest rule first. What
/// no rule names goes to a server on this computer; the internet is out of reach.
/// </summary>
public sealed class TestNetwork : IHttpTransport
{
    private readonly WebTransport _thisComputer = new();
    private readonly List<HttpRequest> _sent = [];
    private readonly List<(string Address, Func<HttpRequest, HttpResult> Answer)> _answers = [];
    private readonly List<(string Address, double Seconds)> _delays = [];

    /// <summary>Everything that was sent so far.</summary>
    public IReadOnlyList<HttpRequest> Sent => _sent;

    public void Answer(string address, Func<HttpRequest, HttpResult> answer) => _answers.Insert(0, (address, answer));

    public void Answer(string address, byte[] body, int status = 200) =>
        Answer(address, _ => HttpResult.Answer(status, body));

    public void Answer(string address, string text, int status = 200) =>
        Answer(address, Encoding.UTF8.GetBytes(text), status);

    /// <summary>No connection, as when the cable is out.</summary>
    public void Refuse(string address) =>
        Answer(address, static _ => HttpResult.NoAnswer(HttpOutcome.NetworkError, "The connection was refused."));

    /// <summary>Answers come later, in game time. Beyond the time-out of a request it ends with that.</summary>
    public void Delay(string address, double seconds) => _delays.Insert(0, (address, seconds));

    /// <summary>Drops the rules of an address; all of them without one.</summary>
    public void Heal(string address = "")
    {
        _answers.RemoveAll(rule => rule.Address.Contains(address, StringComparison.Ordinal));
        _delays.RemoveAll(rule => rule.Address.Contains(address, StringComparison.Ordinal));
    }

    public async Task<HttpResult> Send(HttpRequest request, CancellationToken ct)
    {
        _sent.Add(request);
        var delay = _delays.Find(rule => request.Url.Contains(rule.Address, StringComparison.Ordinal)).Seconds;
        if (delay > 0)
        {
            var limit = request.TimeoutSeconds > 0 ? request.TimeoutSeconds : double.PositiveInfinity;
            var end = Time.Now + Math.Min(delay, limit);
            await Loop.Until(() => Time.Now >= end || ct.IsCancellationRequested, CancellationToken.None);
            if (delay > limit && !ct.IsCancellationRequested)
            {
                return HttpResult.NoAnswer(HttpOutcome.Timeout, $"No answer within {limit} seconds.");
            }
        }

        if (ct.IsCancellationRequested)
        {
            return HttpResult.NoAnswer(HttpOutcome.Aborted, "The request was aborted.");
        }

        var answer = _answers.Find(rule => request.Url.Contains(rule.Address, StringComparison.Ordinal)).Answer;
        if (answer is not null)
        {
            return answer(request);
        }

        return Uri.TryCreate(request.Url, UriKind.Absolute, out var address) && address.IsLoopback
            ? await Ask(request, ct)
            : HttpResult.NoAnswer(HttpOutcome.NetworkError, "The internet is out of reach of tests.");
    }

    public void Dispose() => _thisComputer.Dispose();

    /// <summary>A request waits as patiently as the rest of the game, so that a busy machine changes nothing.</summary>
    private async Task<HttpResult> Ask(HttpRequest request, CancellationToken ct)
    {
        using var end = CancellationTokenSource.CreateLinkedTokenSource(ct);
        var answer = _thisComputer.Send(request with { TimeoutSeconds = 0 }, end.Token);
        if (request.TimeoutSeconds <= 0 || await Loop.WithTimeout(answer, request.TimeoutSeconds * 1000, CancellationToken.None))
        {
            return await answer;
        }

        end.Cancel();
        return HttpResult.NoAnswer(HttpOutcome.Timeout, $"No answer within {request.TimeoutSeconds} seconds.");
    }
}
