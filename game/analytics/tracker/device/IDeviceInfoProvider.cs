namespace Tevra.Runtime.Device;

public interface IDeviceInfoProvider
{
    string GetDeviceId();

    OSInfo GetOSInfo();

    string GetManufacturerName();

    HardwareType GetHardwareType();
}
