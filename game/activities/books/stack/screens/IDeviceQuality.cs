namespace Zerin.UIServices.V1.Interfaces;

public interface IDeviceQuality
{
    string Name { get; set; }

    float MaxPixelDensity { get; set; }
}
