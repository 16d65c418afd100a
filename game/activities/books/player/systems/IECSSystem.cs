namespace Zerin.BookPlayer.V3.Interfaces;

/// <summary>One concern of an open book. Its pose follows from the clock alone, so it may jump to any time.</summary>
public interface IECSSystem
{
    void SystemStart(IECSTimelineState state);

    void SystemEnd(IECSTimelineState state);

    /// <param name="time">Seconds of the book's clock.</param>
    void SystemUpdate(double time, IECSTimelineState state);

    /// <summary>The clock only runs while all systems are.</summary>
    bool Initialized { get; }
}
