using System.IO.Pipes;
using System.Text;

namespace Zerin.Engine;

/// <summary>
/// The way from a second start of the game to the running one. Links carry tokens, so both ends make sure that the other
/// one belongs to the same user.
/// </summary>
internal static class DeepLinkDoor
{
    private const int LongestLinkBytes = 65_536;
    private const int ConnectTimeoutMs = 500;

    private static readonly TimeSpan ReadTimeout = TimeSpan.FromSeconds(2);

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

    /// <summary>The next thing that is handed in. Null when this game can't listen.</summary>
    public static async Task<string?> WaitForLink(string gameId, CancellationToken ct)
    {
        try
        {
            await using var pipe = new NamedPipeServerStream(
                NameOf(gameId), PipeDirection.In, 1, PipeTransmissionMode.Byte,
                PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
            await pipe.WaitForConnectionAsync(ct);
            return await Read(pipe, ct);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Links that open the game while it runs will not arrive: {e.Message}");
            return null;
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
            return ""; // Whoever came said nothing; the door opens again.
        }
    }

    private static string NameOf(string gameId) => $"{gameId}-links-{Environment.UserName}";
}
