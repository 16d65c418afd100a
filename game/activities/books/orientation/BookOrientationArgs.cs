namespace Zerin.BookPlayer.V3;

public sealed class BookOrientationArgs(DeviceOrientation orientation) : EventArgs
{
    public DeviceOrientation Orientation { get; } = orientation;
}
