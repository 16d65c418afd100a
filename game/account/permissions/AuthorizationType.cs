/*
 * Names the permissions that DevicePermissionsService can add or request by type.
 */
namespace App.DevicePermissions.Scripts;

public enum AuthorizationType
{
    Microphone,
    Push,
}
