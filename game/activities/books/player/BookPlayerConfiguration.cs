using Zerin.BookPlayer.V3.Interfaces;

namespace Zerin.BookPlayer.V3;

public sealed class BookPlayerConfiguration(BookPlayerConfigOptions options) : IBookPlayerConfiguration
{
    public const string ICanReadName = "i_can_read";

    /// <summary>The child reads alone, and turns the pages itself.</summary>
    public static BookPlayerConfiguration ICanRead => new(new() { NameOfConfiguration = ICanReadName, IsPageReadout = true, IsUpdateSlider = true });

    public bool IsPausable() => options.IsPausable;

    public bool IsReplayable() => options.IsReplayable;

    public bool IsAutoPlay() => options.IsAutoPlay;

    public bool IsPageReadout() => options.IsPageReadout;

    public bool IsTimeReadout() => options.IsTimeReadout;

    public bool IsUpdateSlider() => options.IsUpdateSlider;

    public bool IsSleepTimeOut() => options.IsSleepTimeOut;

    public bool IsReadWithPause() => options.IsReadWithPause;

    public string NameOfConfiguration() => options.NameOfConfiguration;
}
