/*
 * Shares the clock's state; whoever holds the same instance can also set it.
 */
namespace Zerin.BookPlayer.V3.Interfaces;

public interface IECSTimelineState
{
    TimelineState CurrentState { get; set; }
}
