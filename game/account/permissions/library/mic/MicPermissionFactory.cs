/*
 * Chooses how the microphone is handled: phones must list a device before the status is accepted,
 * a Mac is accepted even without one, and other platforms get a fixed acceptance without a
 * question.
 */
using App.Account.Permissions.Library;
using App.Account.Permissions.Library.Mic;
using Zerin.DevicePermission.Interfaces;
using Zerin.Engine;

namespace Zerin.DevicePermission.Mic;

internal sealed class MicPermissionFactory : IDevicePermissionFactory
{
    public IDevicePermissionHandler GetHandler(PlatformKind platform) => platform switch
    {
        PlatformKind.MacOS => new MicSystemPermission(isRequired: false),
        PlatformKind.IOS or PlatformKind.Android => new MicSystemPermission(isRequired: true),
        _ => new FixedPermission(Status.Accepted),
    };
}
