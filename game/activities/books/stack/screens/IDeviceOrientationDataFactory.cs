using App.Core.Utilities;

namespace Zerin.UIServices.V1.Interfaces;

public interface IDeviceOrientationDataFactory
{
    IDeviceOrientationData Create(ScreenOrientation orientation, bool autorotateLeft, bool autorotateRight, bool autorotateTop, bool autorotateBottom);

    IDeviceOrientationData CreateUnrestricted();

    IDeviceOrientationData CreateHorizontalOnly();

    IDeviceOrientationData CreateVerticalOnly();
}
