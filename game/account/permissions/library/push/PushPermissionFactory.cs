/*
 * Gives a fixed answer for each platform, accepted on Android and rejected elsewhere, so a request
 * completes at once and changes nothing.
 */
using App.Account.Permissions.Library;
using Zerin.DevicePermission.Interfaces;
using Zerin.Engine;

namespace Zerin.DevicePermission.Push;

/// <summary>Nobody is ever asked for it.</summary>
internal sealed class PushPermissionFactory : IDevicePermissionFactory
{
    public IDevicePermissionHandler GetHandler(PlatformKind platform) =>
        new FixedPermission(platform == PlatformKind.Android ? Status.Accepted : Status.Rejected);
}
