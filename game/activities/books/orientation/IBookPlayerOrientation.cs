using Zerin.ECS.V1;
using Zerin.Promises.V1.Interfaces;

namespace Zerin.BookPlayer.V3.Interfaces;

/// <summary>Turns the screen as a book needs it, and tells how it is.</summary>
public interface IBookPlayerOrientation
{
    /// <summary>At any change of the screen's size, also where the orientation stays.</summary>
    event BookOrientationChangeHandler? OnOrientationChange;

    void CacheBookPlayerOrientationFromPayload(PlayerSettingsComponent playerSettings);

    void CacheActionPageOrientationFromPayload(PlayerSettingsComponent playerSettings);

    /// <summary>Resolves once the screen is so.</summary>
    IPromise ActivateBookPlayerOrientation();

    IPromise ActivateActionPageOrientation();

    /// <summary>Never <see cref="DeviceOrientation.Any"/>.</summary>
    DeviceOrientation GetCurrentOrientation();

    DeviceOrientation GetBookPlayerSupportedOrienations();

    IPromise RestorePreviousDeviceOrientationData();
}
