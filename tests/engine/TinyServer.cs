using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Zerin.Engine.Tests;

/// <summary>A server on this computer that shows the very bytes it was sent.</summary>
public sealed class TinyServer : IDisposable
{
    private readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    private readonly Func<string, string?> _answer;
    private readonly CancellationTokenSource _closing = new();

    // A connection that nobody holds is closed as soon as memory is tidied up.
    private readonly List<TcpClient> _unanswered = [];

    /// <param name="answer">Gets the whole request and gives the whole answer; null never answers.</param>
    public TinyServer(Func<string, string?> answer)
    {
        _answer = answer;
        _listener.Start();
        Address = $"http://127.0.0.1:{((IPEndPoint)_listener.LocalEndpoint).Port}/";
        Loop.Forget(Task.Run(() => Serve(_closing.Token)));
    }

    public string Address { get; }

    public static string Answer(int status, string body) =>
        $"HTTP/1.1 {status} Any\r\nConnection: close\r\nContent-Length: {Encoding.UTF8.GetByteCount(body)}\r\n\r\n{body}";

    public void Dispose()
    {
        _closing.Cancel();
        _closing.Dispose();
        _listener.Dispose();
        _unanswered.ForEach(static client => client.Dispose());
    }

    private async Task Serve(CancellationToken ct)
    {
        while (true)
        {
            var client = await _listener.AcceptTcpClientAsync(ct);
            var buffer = new byte[10_000];
            var count = await client.GetStream().ReadAsync(buffer, ct);
            if (_answer(Encoding.UTF8.GetString(buffer, 0, count)) is { } answer)
            {
                await client.GetStream().WriteAsync(Encoding.UTF8.GetBytes(answer), ct);
                client.Dispose();
            }
            else
            {
                _unanswered.Add(client);
            }
        }
    }
}
