using App.Core.Utilities;
using Zerin.UIServices.V1.Interfaces;

namespace Zerin.UIServices.V1.Core;

public sealed record DeviceOrientationData(
    ScreenOrientation Orientation, bool AutoRotateLeft, bool AutoRotateRight, bool AutoRotateTop, bool AutoRotateBottom) : IDeviceOrientationData;
