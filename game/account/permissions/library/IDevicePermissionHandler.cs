namespace Zerin.DevicePermission.Interfaces;

/// <summary>Does for one permission what the operating system wants.</summary>
public interface IDevicePermissionHandler
{
    DevicePermissionData GetStatus();

    /// <summary>Is done when the system has been asked, whatever the answer.</summary>
    Task RequestPermission();
}
