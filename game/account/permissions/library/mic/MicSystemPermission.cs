using Zerin.DevicePermission;
using Zerin.DevicePermission.Interfaces;
using Zerin.Engine;

namespace App.Account.Permissions.Library.Mic;

/// <summary>These systems ask the player by themselves, as soon as somebody listens.</summary>
/// <param name="isRequired">Phones and tablets hide the microphone until then; on a Mac the game can start without it.</param>
internal sealed class MicSystemPermission(bool isRequired) : IDevicePermissionHandler
{
    private const int ShortestRecordingSeconds = 1;

    // A refusal counts as not granted yet, so the question comes back with the next sign-in.
    public DevicePermissionData GetStatus() =>
        new(isRequired && Microphone.Devices.Count == 0 ? Status.Pending : Status.Accepted);

    public async Task RequestPermission()
    {
        var device = Microphone.Devices.FirstOrDefault();
        if (device is not null || isRequired)
        {
            Microphone.Start(device, ShortestRecordingSeconds);
            Microphone.End(device);
            await Loop.NextFrame();
        }
    }
}
