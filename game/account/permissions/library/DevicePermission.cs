using Zerin.DevicePermission.Interfaces;
using Zerin.Engine;

namespace Zerin.DevicePermission;

/// <summary>Something that only the player can allow. Every question goes to the operating system anew.</summary>
public abstract class DevicePermission(IDevicePermissionFactory factory, PlatformKind platform)
{
    private readonly IDevicePermissionHandler _handler = factory.GetHandler(platform);

    public DevicePermissionData GetStatus() => _handler.GetStatus();

    public Task RequestPermission() => _handler.RequestPermission();
}
