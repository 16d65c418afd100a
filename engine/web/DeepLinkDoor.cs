using System.Collections.Concurrent;
using System.IO.Pipes;
using System.Text;

namespace Zerin.Engine;

/// <summary>
/// The way from a second start of the game to the running one. Links carry tokens, so both ends make sure that the other
/// one belongs to the same user.
/// </summary>
internal sealed class DeepLinkDoor(string gameId)
{
    private const int LongestLinkBytes = 65_536;
    private const int ConnectTimeoutMs = 500;

    private static readonly TimeSpan ReadTimeout = TimeSpan.FromSeconds(2);

    /// <summary>What came in, for the loop to take.</summary>
    public ConcurrentQueue<string> HandedIn { get; } = new();

    /// <summary>False when no game runs.</summary>
    public static bool HandIn(string gameId, string link)
    {
        try
        {
            using var pipe = new NamedPipeClientStream(".", NameOf(gameId), PipeDirection.Out, PipeOptions.CurrentUserOnly);
            pipe.Connect(ConnectTimeoutMs);
            pipe.Write(Encoding.UTF8.GetBytes(link));
            return true;
        }
        catch (Exception e) when (e is TimeoutException or IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    /// <summary>Takes what is handed in until it is cancelled. To be called beside the loop.</summary>
    public async Task StandOpen(CancellationToken ct)
    {
        NamedPipeServerStream? next = null;
        try
        {
            while (!ct.IsCancellationRequested)
            {
                await using var pipe = next ?? Open();
                await pipe.WaitForConnectionAsync(ct);
                next = Open(); // Whoever comes meanwhile doesn't stand before a closed door.
                HandedIn.Enqueue(await Read(pipe, ct));
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Links that open the game while it runs will not arrive: {e.Message}");
        }
        finally
        {
            next?.Dispose();
        }
    }

    private static async Task<string> Read(NamedPipeServerStream pipe, CancellationToken ct)
    {
        using var timeout = CancellationTokenSource.CreateLinkedTokenSource(ct);
        timeout.CancelAfter(ReadTimeout);
        var bytes = new byte[LongestLinkBytes];
        try
        {
            var count = await pipe.ReadAtLeastAsync(bytes, bytes.Length, throwOnEndOfStream: false, timeout.Token);
            return Encoding.UTF8.GetString(bytes, 0, count);
        }
        catch (Exception e) when (e is IOException || (e is OperationCanceledException && !ct.IsCancellationRequested))
        {
            return ""; // Whoever came said nothing.
        }
    }

    private static string NameOf(string gameId) => $"{gameId}-links-{Environment.UserName}";

    private NamedPipeServerStream Open() => new(
        NameOf(gameId), PipeDirection.In, 2, PipeTransmissionMode.Byte, PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
}
