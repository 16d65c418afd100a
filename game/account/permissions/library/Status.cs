namespace Zerin.DevicePermission;

public enum Status
{
    Accepted,
    Rejected,

    /// <summary>Not granted yet, and worth asking for.</summary>
    Pending,
}
