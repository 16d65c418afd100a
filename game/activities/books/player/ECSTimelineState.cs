using Zerin.BookPlayer.V3.Interfaces;

namespace Zerin.BookPlayer.V3;

/// <summary>All systems hold this one, and so see a change in the very frame.</summary>
public sealed class ECSTimelineState : IECSTimelineState
{
    public TimelineState CurrentState { get; set; }
}
