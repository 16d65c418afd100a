using Zerin.Engine;

namespace Zerin.DevicePermission.Mic;

/// <summary>The speaking games listen to the child.</summary>
public sealed class MicPermission(PlatformKind platform) : DevicePermission(new MicPermissionFactory(), platform);
