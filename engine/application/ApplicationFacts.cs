using System.Runtime.InteropServices;

namespace Zerin.Engine;

/// <summary>The facts behind <see cref="Application"/>, at hand for every event that names them.</summary>
internal sealed class ApplicationFacts : IDisposable
{
    private const string DeviceIdKey = "device_id";

    private string? _deviceId;

    // All rooms share one.
    public string Version { get; } = typeof(ApplicationFacts).Assembly.GetName().Version?.ToString(3) ?? "";
    public string Id { get; set; } = "";
    public string ProductName { get; set; } = "";
    public string OperatingSystem { get; } = RuntimeInformation.OSDescription;
    public CancellationTokenSource Run { get; private set; } = new();

    public string DeviceId
    {
        get
        {
            if (_deviceId is null)
            {
                _deviceId = Preferences.GetString(DeviceIdKey, "");
                if (_deviceId.Length == 0)
                {
                    _deviceId = Guid.NewGuid().ToString();
                    Preferences.SetString(DeviceIdKey, _deviceId);
                }
            }

            return _deviceId;
        }
    }

    public void BeginRun()
    {
        Game.Current.Context.Cancel(Run);
        Run.Dispose();
        Run = new();
    }

    public void Dispose() => Run.Dispose();
}
