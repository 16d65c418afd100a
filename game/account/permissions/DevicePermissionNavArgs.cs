namespace App.DevicePermissions.Scripts;

public sealed class DevicePermissionNavArgs
{
    /// <summary>Set by the screen when everything was asked.</summary>
    public bool IsFinished { get; set; }
}
