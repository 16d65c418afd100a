using Zerin.BookPlayer.V3.Interfaces;

namespace Zerin.BookPlayer.V3;

/// <summary>Shows two pages on a wide screen and one on an upright one, if the book allows both.</summary>
public sealed class ECSOrientationSystem(IECSBookPlayerAPIService book, IBookPlayerOrientation orientation, IECSBookPlayerUIViewController hud) : IECSOrientationSystem
{
    private const int PlaceOfPages = 2;

    private bool _isVideo;
    private DeviceOrientation _lastOrientation = DeviceOrientation.LandscapeAny;

    public event ECSystemUpdate? AddSystems;

    public event ECSystemUpdate? RemoveSystems;

    public bool Initialized { get; private set; }

    public void SystemStart(IECSTimelineState state)
    {
        _isVideo = book.DoesSystemContainType("video");
        if (_isVideo)
        {
            RemoveSystems?.Invoke(new(ECSSystemRunner.ECSystems.ORIENTATION));
            ShowSinglePages();
        }
        else if (orientation.GetBookPlayerSupportedOrienations() == DeviceOrientation.LandscapeAny)
        {
            RemoveSystems?.Invoke(new(ECSSystemRunner.ECSystems.ORIENTATION));
            RemoveSystems?.Invoke(new(ECSSystemRunner.ECSystems.SINGLEPAGE));
        }

        Follow();
        Initialized = true;
    }

    public void SystemUpdate(double time, IECSTimelineState state) => Follow();

    public void SystemEnd(IECSTimelineState state) { }

    private void Follow()
    {
        var now = orientation.GetCurrentOrientation();
        if (now == _lastOrientation || !hud.IsReady)
        {
            return;
        }

        if (_isVideo)
        {
            ShowSinglePages();
            return;
        }

        if (now == DeviceOrientation.PortraitAny)
        {
            ShowSinglePages();
        }
        else
        {
            RemoveSystems?.Invoke(new(ECSSystemRunner.ECSystems.SINGLEPAGE));
            AddSystems?.Invoke(new(ECSSystemRunner.ECSystems.SPREAD, PlaceOfPages));
        }

        _lastOrientation = now;
        hud.UpdateTimeSlider();
    }

    private void ShowSinglePages()
    {
        RemoveSystems?.Invoke(new(ECSSystemRunner.ECSystems.SPREAD));
        AddSystems?.Invoke(new(ECSSystemRunner.ECSystems.SINGLEPAGE, PlaceOfPages));
    }
}
