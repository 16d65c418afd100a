using Zerin.UIServices.V1.Interfaces;

namespace Zerin.UIServices.V1.Core;

public sealed class DeviceQuality(string name, float maxPixelDensity) : IDeviceQuality
{
    public string Name { get; set; } = name;

    public float MaxPixelDensity { get; set; } = maxPixelDensity;
}
