using Tevra.Runtime.Analytics;
using Tevra.Runtime.Device;
using Tevra.Runtime.Pipeline;
using Tevra.Runtime.User;
using Zerin.Engine;

namespace Tevra.Runtime.Event;

/// <summary>Puts data into envelopes that say when, where and by whom.</summary>
public sealed class EventFactory(
    IAppInfoProvider appInfo, IDeviceInfoProvider deviceInfo, IClientContextProvider clientContext, IUserInfoProvider userInfo)
{
    public StandardEvent CreateEvent(string? type, object? data) => new()
    {
        Type = type,
        Source = appInfo.GetPackageName(),
        SourceVersion = appInfo.GetVersionName(),
        Timestamp = (uint)new DateTimeOffset(Time.UtcNow).ToUnixTimeSeconds(),
        Data = data,
        DeviceId = deviceInfo.GetDeviceId(),
        LogUuid = Guid.NewGuid().ToString(),
        EventUser = userInfo.GetEventUser(),
        PipelineContexts = clientContext.GetContext() is { } client
            ? new Dictionary<string, object> { ["client"] = client }
            : new Dictionary<string, object>(),
    };

    public StandardEvent CreateEvent(string? type, object? data, object? customData) =>
        CreateEvent(type, data) with { DataCustom = customData, TakesCustomData = true };
}
