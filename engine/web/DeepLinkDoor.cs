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

    // A game that opens a large scene doesn't hang yet.
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(10);

    /// <summary>Who came, for the loop to welcome.</summary>
    public ConcurrentQueue<Visitor> Visitors { get; } = new();

    public static Handover HandIn(string gameId, string link)
    {
        var bytes = Encoding.UTF8.GetBytes(link);
        if (bytes.Length > LongestLinkBytes)
        {
            bytes = [];
        }

        using var pipe = new NamedPipeClientStream(".", NameOf(gameId), PipeDirection.InOut, PipeOptions.CurrentUserOnly | PipeOptions.Asynchronous);
        try
        {
            pipe.Connect(ConnectTimeoutMs);
            pipe.Write([.. BitConverter.GetBytes(bytes.Length), .. bytes]);
        }
        catch (Exception e) when (e is TimeoutException or IOException or UnauthorizedAccessException)
        {
            return Handover.NobodyThere;
        }

        try
        {
            using var patience = new CancellationTokenSource(Patience);
            return pipe.ReadAsync(new byte[1], patience.Token).AsTask().GetAwaiter().GetResult() == 1 ? Handover.Taken : Handover.NobodyThere;
        }
        catch (OperationCanceledException)
        {
            return Handover.NoAnswer;
        }
        catch (IOException)
        {
            return Handover.NobodyThere; // It has just ended.
        }
    }

    /// <summary>Lets visitors in until it is cancelled. To be called beside the loop.</summary>
    public async Task StandOpen(CancellationToken ct)
    {
        NamedPipeServerStream? next = null;
        try
        {
            while (!ct.IsCancellationRequested)
            {
                var pipe = next ?? Open();
                next = null;
                try
                {
                    await pipe.WaitForConnectionAsync(ct);
                    next = Open(); // Whoever comes meanwhile doesn't stand before a closed door.
                    Visitors.Enqueue(new Visitor(await Read(pipe, ct), pipe));
                }
                catch
                {
                    await pipe.DisposeAsync();
                    throw;
                }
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
        try
        {
            var length = new byte[sizeof(int)];
            await pipe.ReadExactlyAsync(length, timeout.Token);
            var bytes = new byte[Math.Clamp(BitConverter.ToInt32(length), 0, LongestLinkBytes)];
            await pipe.ReadExactlyAsync(bytes, timeout.Token);
            return Encoding.UTF8.GetString(bytes);
        }
        catch (Exception e) when (e is IOException || (e is OperationCanceledException && !ct.IsCancellationRequested))
        {
            return ""; // Whoever came said nothing.
        }
    }

    private static string NameOf(string gameId) => $"{gameId}-links-{Environment.UserName}";

    private NamedPipeServerStream Open() => new(
        NameOf(gameId), PipeDirection.InOut, NamedPipeServerStream.MaxAllowedServerInstances, PipeTransmissionMode.Byte, PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
}
