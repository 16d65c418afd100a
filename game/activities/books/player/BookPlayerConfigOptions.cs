namespace Zerin.BookPlayer.V3;

/// <summary>What a way to read offers.</summary>
public sealed record BookPlayerConfigOptions
{
    /// <summary>Play and pause. Without them the child turns the pages itself.</summary>
    public bool IsPausable { get; init; }

    public bool IsReplayable { get; init; }

    public bool IsAutoPlay { get; init; }

    public bool IsPageReadout { get; init; }

    public bool IsTimeReadout { get; init; }

    /// <summary>The slider follows the clock.</summary>
    public bool IsUpdateSlider { get; init; }

    /// <summary>The device doesn't go to sleep meanwhile.</summary>
    public bool IsSleepTimeOut { get; init; }

    /// <summary>The book waits at the end of each spread.</summary>
    public bool IsReadWithPause { get; init; }

    public string NameOfConfiguration { get; init; } = "";
}
