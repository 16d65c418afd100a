/*
 * Serializes event data, adds the event token and sends both with SendBIRequest, then reports the
 * outcome through one of two callbacks.
 */
using Kivo.Api;
using Tevra.Runtime.Helpers;
using Tevra.Runtime.Networking;
using Zerin.Engine;

namespace Kivo.Analytics;

/// <summary>Delivers events through the game's own service client.</summary>
public sealed class KivoEventDispatcher(IApi api, IDispatchSerializer serializer, ITokenProvider tokenProvider) : IEventDispatcher
{
    /// <summary>
    /// Returns without waiting for the answer, so only the callbacks tell how it went.
    /// </summary>
    public void Send(object data, Action? onSuccess = null, Action? onFailure = null) =>
        Loop.Forget(SendNow(data, onSuccess, onFailure));

    private async Task SendNow(object data, Action? onSuccess, Action? onFailure)
    {
        // Runs inside the async method, so an exception here ends up in the task and not with the
        // caller of Send.
        var json = serializer.SerializeForDispatch(data);
        var hasArrived = await api.SendBIRequest("event_log", json, tokenProvider.GetEventToken());
        (hasArrived ? onSuccess : onFailure)?.Invoke();
    }
}
