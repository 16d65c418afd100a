/*
 * Carries out requests beside the frame loop, to a server or from a local file, and turns what
 * happens into an HttpResult. Send moves the work to Background. SendBesideTheLoop sets the time
 * limit, chooses file or server by the address, and translates cancellation and the listed
 * exceptions into results. SendToServer builds the message and reads the whole answer. Requests to
 * servers share the client in _client, which Dispose ends.
 */
using System.Net;
using System.Net.Sockets;

namespace Zerin.Engine;

/// <summary>The real network. Keeps no cookies, and reads files for addresses that begin with "file:".</summary>
public sealed class WebTransport : IHttpTransport
{
    /// <summary>
    /// Made by the first request to a server, so reading files alone builds none. Unlike
    /// HttpClient, an HttpMessageInvoker has no time limit of its own; the token brings it.
    /// </summary>
    private readonly Lazy<HttpMessageInvoker> _client = new(static () => new(new SocketsHttpHandler
    {
        UseCookies = false,
        AutomaticDecompression = DecompressionMethods.All,
        Proxy = new ProxyBesideThisComputer(),
        MaxConnectionsPerServer = 16,
    }));

    /// <summary>
    /// ct goes only to the work itself, so that an aborted request ends with a result and not as a
    /// cancelled task.
    /// </summary>
    public Task<HttpResult> Send(HttpRequest request, CancellationToken ct) =>
        Background.Run(_ => SendBesideTheLoop(request, ct), CancellationToken.None);

    public void Dispose()
    {
        if (_client.IsValueCreated)
        {
            _client.Value.Dispose();
        }
    }

    private async Task<HttpResult> SendBesideTheLoop(HttpRequest request, CancellationToken ct)
    {
        // Zero or less means no limit.
        using var timeout = new CancellationTokenSource(
            request.TimeoutSeconds > 0 ? TimeSpan.FromSeconds(request.TimeoutSeconds) : Timeout.InfiniteTimeSpan);
        using var both = CancellationTokenSource.CreateLinkedTokenSource(ct, timeout.Token);
        try
        {
            var address = new Uri(request.Url, UriKind.Absolute);
            return address.IsFile
                ? HttpResult.Answer(200, await File.ReadAllBytesAsync(address.LocalPath, both.Token))
                : await SendToServer(request, address, both.Token);
        }
        catch (OperationCanceledException) when (ct.IsCancellationRequested)
        {
            // Checked before the timeout, so an aborted request counts as Aborted even if its time
            // ran out as well.
            return HttpResult.NoAnswer(HttpOutcome.Aborted, "The request was aborted.");
        }
        catch (OperationCanceledException)
        {
            return HttpResult.NoAnswer(HttpOutcome.Timeout, $"No answer within {request.TimeoutSeconds} seconds.");
        }
        catch (Exception e) when (e is HttpRequestException or IOException or SocketException or UriFormatException
                                      or NotSupportedException or UnauthorizedAccessException or ArgumentException)
        {
            return HttpResult.NoAnswer(HttpOutcome.NetworkError, e.Message);
        }
    }

    private async Task<HttpResult> SendToServer(HttpRequest request, Uri address, CancellationToken ct)
    {
        using var message = new HttpRequestMessage(new HttpMethod(request.Method), address);
        if (request.Body is { } body)
        {
            message.Content = new ByteArrayContent(body);
            // A Content-Type among the headers takes the place of request.ContentType; adding both
            // would give it two values.
            if (!request.Headers.Keys.Contains("Content-Type", StringComparer.OrdinalIgnoreCase))
            {
                message.Content.Headers.TryAddWithoutValidation("Content-Type", request.ContentType);
            }
        }

        foreach (var (name, value) in request.Headers)
        {
            // Headers that describe the body, such as Content-Type, are refused here and go to the
            // content; without a body they are left out.
            if (!message.Headers.TryAddWithoutValidation(name, value))
            {
                message.Content?.Headers.TryAddWithoutValidation(name, value);
            }
        }

        using var answer = await _client.Value.SendAsync(message, ct);
        var reply = await answer.Content.ReadAsByteArrayAsync(ct);
        // After redirects RequestMessage holds the last address, against which WebCard resolves
        // the links of the page.
        return HttpResult.Answer((int)answer.StatusCode, reply) with { Address = answer.RequestMessage?.RequestUri?.AbsoluteUri };
    }

    /// <summary>The proxy of the system, but never for the local service, which no proxy can reach.</summary>
    private sealed class ProxyBesideThisComputer : IWebProxy
    {
        public ICredentials? Credentials { get; set; }

        public Uri? GetProxy(Uri destination) => HttpClient.DefaultProxy.GetProxy(destination);

        public bool IsBypassed(Uri host) => host.IsLoopback || HttpClient.DefaultProxy.IsBypassed(host);
    }
}
