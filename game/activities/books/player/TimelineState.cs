namespace Zerin.BookPlayer.V3;

/// <summary>What the book's clock does.</summary>
public enum TimelineState
{
    EnterBookActivity = 0,
    BeginBookActivity = 1,
    Play = 2,
    Pause = 3,

    /// <summary>Set to another time, and waiting there.</summary>
    Scrub = 4,
    JumpToTime = Scrub,
    EndBookActivity = 5,
    ExitBookActivity = 6,
    Rewind = 7,
}
