namespace Zerin.UIServices.V1.Core;

public static class DeviceFormNames
{
    public const string Phone = "phone";
    public const string Tablet = "tablet";
    public const string Desktop = "desktop";
}
