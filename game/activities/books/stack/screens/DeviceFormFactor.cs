using Zerin.UIServices.V1.Interfaces;

namespace Zerin.UIServices.V1.Core;

public sealed class DeviceFormFactor(string name, float maxEdgeLength) : IDeviceFormFactor
{
    public string Name { get; set; } = name;

    public float MaxEdgeLength { get; set; } = maxEdgeLength;
}
