using System.Runtime.InteropServices;

namespace Zerin.Engine;

/// <summary>The facts behind <see cref="Application"/>, at hand for every event that names them.</summary>
public sealed class ApplicationFacts : IDisposable
{
    private const string DeviceIdKey = "device_id";

    private string? _deviceId;

    public string Version { get; set; } = "1.0.0";
    public string Id { get; set; } = "kivo";
    public string ProductName { get; set; } = "Kivo";
    public bool IsDevelopment { get; set; }
    public string OperatingSystem { get; set; } = RuntimeInformation.OSDescription;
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
        Run.Cancel();
        Run.Dispose();
        Run = new();
    }

    public void Dispose() => Run.Dispose();
}
