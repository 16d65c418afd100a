namespace Zerin.UIServices.V1.Core;

public static class DeviceQualityNames
{
    public const string SD = "sd";
    public const string HD = "hd";
    public const string HD2X = "hd2x";
    public const string HD3X = "hd3x";
    public const string HD4X = "hd4x";
}
