namespace Zerin.BookPlayer.V3.Interfaces;

/// <summary>The bar that shows how far the book has come, and by which it is wound.</summary>
public interface ITimelineSliderViewController
{
    Action? OnSliderBeginDrag { get; set; }

    Action? OnSliderEndDrag { get; set; }

    /// <summary>With the share of the book, from 0 to 1.</summary>
    Action<float>? OnSliderDrag { get; set; }

    /// <summary>It follows the clock.</summary>
    bool CanUpdateSlider { get; set; }

    void SetTimelineSliderValue(float value);

    float GetMinSliderValue();

    float GetMaxSliderValue();
}
