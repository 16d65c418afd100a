/*
 * Picks the handler through which a DevicePermission asks and reads its status on a platform.
 */
using Zerin.Engine;

namespace Zerin.DevicePermission.Interfaces;

public interface IDevicePermissionFactory
{
    IDevicePermissionHandler GetHandler(PlatformKind platform);
}
