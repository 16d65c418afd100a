using App.Activities.Books.Stack.Screens;
using App.Core.Utilities;
using Zerin.UIServices.V1.Interfaces;

namespace Zerin.UIServices.V1.Core;

public sealed class DeviceOrientationDataFactory : IDeviceOrientationDataFactory
{
    private static ScreenOrientation Now => DeviceScreen.Current.Orientation;

    public IDeviceOrientationData Create(
        ScreenOrientation orientation, bool autorotateLeft, bool autorotateRight, bool autorotateTop, bool autorotateBottom) =>
        new DeviceOrientationData(orientation, autorotateLeft, autorotateRight, autorotateTop, autorotateBottom);

    public IDeviceOrientationData CreateUnrestricted() => Create(Now, true, true, true, true);

    public IDeviceOrientationData CreateHorizontalOnly() => Create(Now, true, true, false, false);

    public IDeviceOrientationData CreateVerticalOnly() => Create(Now, false, false, true, true);
}
