using Zerin.Engine;

namespace Tevra.Runtime.Device;

public sealed class DefaultDeviceInfoProvider : IDeviceInfoProvider
{
    private const float SmallestTabletInches = 7;

    public string GetDeviceId() => Application.DeviceId;

    public OSInfo GetOSInfo() => new(Application.OperatingSystem, Application.OperatingSystem);

    public string GetManufacturerName() => Application.DeviceModel;

    public HardwareType GetHardwareType() => Platform.Current.IsDesktop ? HardwareType.desktop : GetHandheldType();

    private static HardwareType GetHandheldType() =>
        Screen.Size.Length() / Screen.Dpi >= SmallestTabletInches ? HardwareType.tablet : HardwareType.phone;
}
