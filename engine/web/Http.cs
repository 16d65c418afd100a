namespace Zerin.Engine;

/// <summary>Requests to servers. They run beside the game and end between two frames.</summary>
public static class Http
{
    internal static int RunningCount => Game.Current.Single<RunningRequests>().Count;

    /// <summary>Never throws, not even when it is cancelled; the result says how it ended.</summary>
    public static async Task<HttpResult> Send(HttpRequest request, CancellationToken ct)
    {
        var running = Game.Current.Single<RunningRequests>();
        var startStep = Time.StepCount;
        running.Count++;
        try
        {
            var result = await Game.Current.Devices.Http.Send(request, ct);
            if (Time.StepCount == startStep)
            {
                await Loop.NextFrame(CancellationToken.None);
            }

            return result;
        }
        finally
        {
            running.Count--;
        }
    }
}
