using Zerin.DevicePermission;
using Zerin.DevicePermission.Mic;
using Zerin.DevicePermission.Push;
using Zerin.Engine;
using Zerin.Navigation;

namespace App.DevicePermissions.Scripts;

/// <summary>What the player has to allow on this device, and the ways to ask for it.</summary>
public sealed class DevicePermissionsService(PlatformKind platform)
{
    private const string Route = "DevicePermissions";

    private readonly DevicePermissionModel _model = new(platform);

    public List<DevicePermission> PendingPermissions =>
        [.. _model.Permissions.Where(static permission => permission.GetStatus().Status == Status.Pending)];

    public bool HasPendingPermissions => PendingPermissions.Count > 0;

    public void AddSpecificAuthorization(PlatformKind platform, AuthorizationType type)
    {
        switch (type)
        {
            case AuthorizationType.Microphone:
                _model.AddDevicePermission(new MicPermission(platform));
                break;
            case AuthorizationType.Push:
                _model.AddDevicePermission(new PushPermission(platform));
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(type), type, null);
        }
    }

    /// <summary>Asks whatever the answer was before.</summary>
    public Task RequestSpecificAuthorization(AuthorizationType type)
    {
        DevicePermission? permission = type switch
        {
            AuthorizationType.Microphone => _model.GetDevicePermission<MicPermission>(),
            AuthorizationType.Push => _model.GetDevicePermission<PushPermission>(),
            _ => throw new ArgumentOutOfRangeException(nameof(type), type, null),
        };
        return permission?.RequestPermission() ?? Task.CompletedTask;
    }

    /// <summary>Asks for everything that is pending, without a word of explanation.</summary>
    public async Task LaunchPermissionsNative()
    {
        foreach (var permission in PendingPermissions)
        {
            await permission.RequestPermission();
        }
    }

    /// <summary>Explains everything that is pending on a screen of its own, and is done when the screen is gone.</summary>
    public async Task LaunchPermissionsFlow(Navigator navigator)
    {
        var args = new DevicePermissionNavArgs();
        navigator.PushNamed(Route, args);
        await Loop.Until(() => args.IsFinished, Application.RunToken);
    }
}
