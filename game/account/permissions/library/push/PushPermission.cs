using Zerin.Engine;

namespace Zerin.DevicePermission.Push;

/// <summary>Messages while the game is closed.</summary>
public sealed class PushPermission(PlatformKind platform) : DevicePermission(new PushPermissionFactory(), platform);
