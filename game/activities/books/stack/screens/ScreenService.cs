using System.Numerics;
using App.Activities.Books.Stack.Screens;
using App.Core.Utilities;
using Zerin.CoroutineServices.V1.Core;
using Zerin.CoroutineServices.V1.Interfaces;
using Zerin.Engine;
using Zerin.UIServices.V1.Events;
using Zerin.UIServices.V1.Interfaces;

namespace Zerin.UIServices.V1.Core;

public sealed class ScreenService : IScreenService, IDisposable
{
    private const float LeastDensity = 72;

    private readonly ICoroutineService _coroutineService;
    private readonly IDeviceOrientationDataFactory _orientationDataFactory;
    private readonly List<IDeviceFormFactor> _deviceFormFactors = [];
    private readonly List<IDeviceQuality> _deviceQualities = [];
    private readonly ICoroutineHandle? _watch;
    private (int Width, int Height)? _last;

    public ScreenService(ICoroutineService coroutineService, IDeviceOrientationDataFactory orientationDataFactory)
    {
        (_coroutineService, _orientationDataFactory) = (coroutineService, orientationDataFactory);
        _watch = coroutineService.RunCoroutine(Watch(), Segment.LateUpdate);
    }

    public event EventHandler<AspectRatioChangedEventArgs>? AspectRatioChanged;

    public event EventHandler<ScreenSizeChangedEventArgs>? ScreenSizeChanged;

    private static DeviceScreen Device => DeviceScreen.Current;

    public Vector2 GetScreenSizeInInches() => new Vector2(Device.Width, Device.Height) / GetDotsPerInch();

    public float GetDotsPerInch() => MathF.Max(LeastDensity, Screen.Dpi);

    public float GetPixelsPerInch() => new Vector2(Device.Width, Device.Height).Length() / GetDotsPerInch();

    public float GetPixelDensity() => GetPixelsPerInch() / GetDotsPerInch();

    public void AddDeviceForm(IDeviceFormFactor deviceFormFactor) => AddInOrder(_deviceFormFactors, deviceFormFactor, static form => form.MaxEdgeLength);

    public void AddDeviceQuality(IDeviceQuality deviceQuality) => AddInOrder(_deviceQualities, deviceQuality, static quality => quality.MaxPixelDensity);

    public IDeviceFormFactor GetDeviceForm()
    {
        if (_deviceFormFactors.Count == 0)
        {
            AddDeviceForm(new DeviceFormFactor("default", float.PositiveInfinity));
        }

        var size = GetScreenSizeInInches();
        return _deviceFormFactors.Find(form => MathF.Max(size.X, size.Y) <= form.MaxEdgeLength) ?? _deviceFormFactors[0];
    }

    public IDeviceQuality GetDeviceQuality()
    {
        if (_deviceQualities.Count == 0)
        {
            AddDeviceQuality(new DeviceQuality(DeviceQualityNames.SD, 1));
        }

        var density = GetPixelDensity();
        return _deviceQualities.Find(quality => density <= quality.MaxPixelDensity) ?? _deviceQualities[0];
    }

    public IDeviceOrientationData GetDeviceOrientationData() => _orientationDataFactory.Create(
        Device.Orientation, Device.AutorotateToLandscapeLeft, Device.AutorotateToLandscapeRight, Device.AutorotateToPortrait, Device.AutorotateToPortraitUpsideDown);

    public void SetDeviceOrientationData(IDeviceOrientationData data)
    {
        Device.AutorotateToLandscapeLeft = data.AutoRotateLeft;
        Device.AutorotateToLandscapeRight = data.AutoRotateRight;
        Device.AutorotateToPortrait = data.AutoRotateTop;
        Device.AutorotateToPortraitUpsideDown = data.AutoRotateBottom;
        var isForbidden = Device.Orientation switch
        {
            ScreenOrientation.Portrait => !data.AutoRotateTop,
            ScreenOrientation.PortraitUpsideDown => !data.AutoRotateBottom,
            ScreenOrientation.LandscapeLeft => !data.AutoRotateLeft,
            ScreenOrientation.LandscapeRight => !data.AutoRotateRight,
            _ => false,
        };
        if (isForbidden)
        {
            Device.Orientation = data.Orientation;
        }

        if (data.AutoRotateLeft || data.AutoRotateRight || data.AutoRotateTop || data.AutoRotateBottom)
        {
            Device.Orientation = ScreenOrientation.AutoRotation;
        }
    }

    /// <summary>Its watch would go on after the book.</summary>
    public void Dispose() => _coroutineService.KillCoroutines(_watch);

    private static void AddInOrder<T>(List<T> all, T added, Func<T, float> threshold)
    {
        var place = all.FindIndex(other => threshold(other) > threshold(added));
        all.Insert(place < 0 ? all.Count : place, added);
    }

    private IEnumerator<float> Watch()
    {
        while (true)
        {
            var size = (Device.Width, Device.Height);
            if (_last is { } last && last != size)
            {
                if (RatioOf(last) != RatioOf(size))
                {
                    AspectRatioChanged?.Invoke(this, new());
                }

                ScreenSizeChanged?.Invoke(this, new());
            }

            _last = size;
            yield return 0;
        }
    }

    private static float RatioOf((int Width, int Height) size) => size.Height == 0 ? 0 : size.Width / (float)size.Height;
}
