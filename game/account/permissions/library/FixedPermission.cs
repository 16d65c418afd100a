using Zerin.DevicePermission.Interfaces;

namespace Zerin.DevicePermission;

/// <summary>For systems that don't ask: the answer stands already.</summary>
internal sealed class FixedPermission(Status status) : IDevicePermissionHandler
{
    public DevicePermissionData GetStatus() => new(status);

    public Task RequestPermission() => Task.CompletedTask;
}
