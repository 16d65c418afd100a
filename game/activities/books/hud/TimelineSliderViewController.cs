using Zerin.BookPlayer.V3.Interfaces;
using Zerin.Engine;
using Zerin.TorvikIoc.Core.V1;
using Zerin.UIServices.V1.Core;

namespace Zerin.BookPlayer.V3;

public sealed class TimelineSliderViewController : ViewController<ITimelineSliderView>, ITimelineSliderViewController, IPointerDown, IPointerUp, IPointerDrag
{
    public Action? OnSliderBeginDrag { get; set; }

    public Action? OnSliderEndDrag { get; set; }

    public Action<float>? OnSliderDrag { get; set; }

    public bool CanUpdateSlider { get; set; }

    /// <summary>A finger is on it.</summary>
    public bool IsSliderClicked { get; private set; }

    [Inject]
    private IECSTimelineController Clock { get; set; } = null!; // The container fills both.

    [Inject]
    private IECSBookPlayerUIViewController Hud { get; set; } = null!;

    private Slider Slider => Node.Need<Slider>();

    public void SetTimelineSliderValue(float value)
    {
        if (CanUpdateSlider)
        {
            Slider.SetSilently(value);
        }
    }

    public float GetMinSliderValue() => Slider.Min;

    public float GetMaxSliderValue() => Slider.Max;

    public void OnPointerDown(PointerEvent e)
    {
        (IsSliderClicked, CanUpdateSlider, Clock.IsWound) = (true, false, true);
        Clock.PauseTimeline();
    }

    public void OnPointerUp(PointerEvent e)
    {
        (IsSliderClicked, CanUpdateSlider, Clock.IsWound) = (false, true, false);
        Clock.SetTimeValue(Clock.GetTimeValue());
        if (Hud.IsPaused || Hud.ICanReadItMode)
        {
            Clock.PauseTimeline();
        }
        else
        {
            Clock.PlayTimeline();
        }
    }

    public void OnBeginDrag(PointerEvent e) => OnSliderBeginDrag?.Invoke();

    public void OnDrag(PointerEvent e) => OnSliderDrag?.Invoke(Slider.Value);

    public void OnEndDrag(PointerEvent e) => OnSliderEndDrag?.Invoke();

    protected override void OnLateUpdate()
    {
        if (Clock.Director.Duration > 0)
        {
            SetTimelineSliderValue((float)(Clock.Director.Time / Clock.Director.Duration));
        }
    }
}
