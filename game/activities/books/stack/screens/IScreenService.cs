using System.Numerics;
using Zerin.UIServices.V1.Events;

namespace Zerin.UIServices.V1.Interfaces;

/// <summary>Tells how large the screen is and when that changes, and turns it.</summary>
public interface IScreenService
{
    event EventHandler<AspectRatioChangedEventArgs>? AspectRatioChanged;

    event EventHandler<ScreenSizeChangedEventArgs>? ScreenSizeChanged;

    Vector2 GetScreenSizeInInches();

    float GetDotsPerInch();

    float GetPixelsPerInch();

    float GetPixelDensity();

    void AddDeviceForm(IDeviceFormFactor deviceFormFactor);

    void AddDeviceQuality(IDeviceQuality deviceQuality);

    IDeviceFormFactor GetDeviceForm();

    IDeviceQuality GetDeviceQuality();

    IDeviceOrientationData GetDeviceOrientationData();

    void SetDeviceOrientationData(IDeviceOrientationData data);
}
