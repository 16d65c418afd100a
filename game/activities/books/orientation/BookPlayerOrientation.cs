using App.Activities.Books.Stack.Screens;
using App.Core.Utilities;
using Zerin.BookPlayer.V3.Interfaces;
using Zerin.CoroutineServices.V1.Interfaces;
using Zerin.ECS.V1;
using Zerin.Promises.V1.Core;
using Zerin.Promises.V1.Interfaces;
using Zerin.UIServices.V1.Core;
using Zerin.UIServices.V1.Interfaces;

namespace Zerin.BookPlayer.V3;

public sealed class BookPlayerOrientation : IBookPlayerOrientation, IDisposable
{
    private static readonly DeviceOrientationData LibraryOrientationData = new(ScreenOrientation.Portrait, false, false, true, false);

    private readonly IScreenService _screen;
    private readonly ICoroutineService _routines;
    private readonly ICoroutineHandle? _coroutineHandle;
    private DeviceOrientation _bookPlayerOrientation;
    private DeviceOrientation _actionPageOrientation;
    private DeviceOrientation _currentPageOrienation = DeviceOrientation.LandscapeAny;
    private Promise? _actionPagePromise;
    private Promise? _bookPlayerPromise;

    public BookPlayerOrientation(IScreenService screen, ICoroutineService routines)
    {
        (_screen, _routines) = (screen, routines);
        screen.ScreenSizeChanged += Tell;
        _coroutineHandle = routines.RunCoroutine(ResolveWhenTurned());
    }

    public event BookOrientationChangeHandler? OnOrientationChange;

    private static bool IsUpright => DeviceScreen.Current.Width < DeviceScreen.Current.Height;

    public void CacheBookPlayerOrientationFromPayload(PlayerSettingsComponent playerSettings) => _bookPlayerOrientation = Read(playerSettings);

    public void CacheActionPageOrientationFromPayload(PlayerSettingsComponent playerSettings) => _actionPageOrientation = Read(playerSettings);

    public IPromise ActivateBookPlayerOrientation() => Activate(_bookPlayerOrientation, ref _bookPlayerPromise);

    public IPromise ActivateActionPageOrientation() => Activate(_actionPageOrientation, ref _actionPagePromise);

    public DeviceOrientation GetCurrentOrientation() => _currentPageOrienation switch
    {
        DeviceOrientation.Any => IsUpright ? DeviceOrientation.PortraitAny : DeviceOrientation.LandscapeAny,
        var known => known,
    };

    public DeviceOrientation GetBookPlayerSupportedOrienations() => _bookPlayerOrientation;

    public IPromise RestorePreviousDeviceOrientationData()
    {
        _screen.SetDeviceOrientationData(LibraryOrientationData);
        return Promise.Resolved();
    }

    /// <summary>The next scene finds the screen as every other one does.</summary>
    public void Dispose()
    {
        _screen.ScreenSizeChanged -= Tell;
        _routines.KillCoroutines(_coroutineHandle);
        _screen.SetDeviceOrientationData(DataOf(DeviceOrientation.LandscapeAny));
    }

    private static DeviceOrientation Read(PlayerSettingsComponent settings) => settings switch
    {
        { SupportsLandscape: true, SupportsPortrait: true } => DeviceOrientation.Any,
        { SupportsLandscape: true } => DeviceOrientation.LandscapeAny,
        _ => DeviceOrientation.PortraitAny,
    };

    private static DeviceOrientationData DataOf(DeviceOrientation orientation) => orientation switch
    {
        DeviceOrientation.LandscapeAny => new(ScreenOrientation.LandscapeLeft, true, true, false, false),
        DeviceOrientation.PortraitAny => new(ScreenOrientation.Portrait, false, false, true, true),
        _ => new(DeviceScreen.Current.Orientation, true, true, true, true),
    };

    private static bool IsTurnedTo(DeviceOrientation orientation) =>
        orientation == DeviceOrientation.Any || IsUpright == (orientation == DeviceOrientation.PortraitAny);

    private Promise Activate(DeviceOrientation orientation, ref Promise? pending)
    {
        pending = new Promise($"The screen is turned to {orientation}");
        _screen.SetDeviceOrientationData(DataOf(orientation));
        _currentPageOrienation = orientation;
        return pending;
    }

    private IEnumerator<float> ResolveWhenTurned()
    {
        while (true)
        {
            Resolve(ref _actionPagePromise, _actionPageOrientation);
            Resolve(ref _bookPlayerPromise, _bookPlayerOrientation);
            yield return 0;
        }
    }

    private static void Resolve(ref Promise? promise, DeviceOrientation orientation)
    {
        if (promise is { } pending && IsTurnedTo(orientation))
        {
            promise = null;
            pending.Resolve();
        }
    }

    private void Tell(object? sender, EventArgs e) => OnOrientationChange?.Invoke(this, new(GetCurrentOrientation()));
}
