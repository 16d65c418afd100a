using Zerin.DevicePermission.Mic;
using Zerin.Engine;

namespace Zerin.DevicePermission;

/// <summary>The permissions that the game cares about, at most one of each kind. The microphone is always the first.</summary>
public sealed class DevicePermissionModel(PlatformKind platform)
{
    private readonly List<DevicePermission> _permissions = [new MicPermission(platform)];

    /// <summary>A copy.</summary>
    public List<DevicePermission> Permissions => [.. _permissions];

    public T? GetDevicePermission<T>() where T : DevicePermission
    {
        var permission = _permissions.OfType<T>().FirstOrDefault();
        if (permission is null)
        {
            Log.Warning($"No Device Permission {typeof(T).FullName} was found.");
        }

        return permission;
    }

    public void AddDevicePermission<T>(T devicePermission) where T : DevicePermission
    {
        if (_permissions.OfType<T>().Any())
        {
            Log.Warning($"Permission {typeof(T).FullName} already exists.");
            return;
        }

        _permissions.Add(devicePermission);
    }
}
