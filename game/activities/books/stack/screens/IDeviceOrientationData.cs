using App.Core.Utilities;

namespace Zerin.UIServices.V1.Interfaces;

/// <summary>How a screen may be turned.</summary>
public interface IDeviceOrientationData
{
    ScreenOrientation Orientation { get; }

    bool AutoRotateLeft { get; }

    bool AutoRotateRight { get; }

    bool AutoRotateTop { get; }

    bool AutoRotateBottom { get; }
}
