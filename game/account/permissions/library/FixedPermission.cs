using Zerin.DevicePermission;
using Zerin.DevicePermission.Interfaces;

namespace App.Account.Permissions.Library;

/// <summary>For systems that don't ask: the answer stands already.</summary>
internal sealed class FixedPermission(Status status) : IDevicePermissionHandler
{
    public DevicePermissionData GetStatus() => new(status);

    public Task RequestPermission() => Task.CompletedTask;
}
