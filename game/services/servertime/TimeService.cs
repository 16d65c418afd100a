using App.OnAppStatusUpdate;
using Kivo.Api;
using Zerin.Engine;

namespace App.ServerTime;

/// <summary>Knows how far this computer's clock is from the server's, so that the server's time can be told at any moment.</summary>
public class TimeService
{
    private readonly IApi _api;

    public TimeService(IApi api, OnAppStatusUpdateService onFocusUpdateService)
    {
        _api = api;
        onFocusUpdateService.OnFocus += () => Loop.Forget(Refresh());
    }

    // Outlives the service, so that the time is known while the game restarts.
    private static ServerClock Clock => Game.Current.Single<ServerClock>();

    private static DateTime LocalTime => Time.UtcNow.ToLocalTime();

    /// <summary>The server's time in whole seconds since 1970, in spite of its name.</summary>
    public async Task<long> GetServerTimeMs(bool isAsked = true)
    {
        var reply = await _api.RequestProtobuf<LpResource.EnumerateResponse>(
            "learning_path_enumerate", Arguments.Empty, RequestArgs.For(isAsked), isCritical: isAsked);
        return reply.ReferenceTimestamp;
    }

    public async Task<DateTime> GetServerTime(bool isAsked = true) => UnixTimeToDateTime(await GetServerTimeMs(isAsked), false);

    public async Task CalculateServerToLocalTicks(bool isAsked = true)
    {
        var serverTime = await GetServerTime(isAsked);
        Clock.ServerToLocalTicks = serverTime.Ticks - LocalTime.Ticks;
    }

    /// <summary>The server's clock, in universal time.</summary>
    public DateTime GetAdjustedLocalTime() => new(LocalTime.Ticks + Clock.ServerToLocalTicks);

    public static DateTime UnixTimeToDateTime(long timestamp, bool toLocalTime)
    {
        var time = DateTime.UnixEpoch.AddSeconds(timestamp);
        return toLocalTime ? time.ToLocalTime() : time;
    }

    private async Task Refresh()
    {
        try
        {
            await CalculateServerToLocalTicks(isAsked: false);
        }
        catch (ApiException e)
        {
            Log.Warning($"The server's time is the one from before: {e.Message}");
        }
    }

    private sealed class ServerClock
    {
        public long ServerToLocalTicks { get; set; }
    }
}
