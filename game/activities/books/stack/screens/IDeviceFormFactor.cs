namespace Zerin.UIServices.V1.Interfaces;

public interface IDeviceFormFactor
{
    string Name { get; set; }

    /// <summary>In inches: the longest edge that still belongs to this form.</summary>
    float MaxEdgeLength { get; set; }
}
