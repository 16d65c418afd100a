/*
 * Adds replaying to the common calls, with a given time or without.
 */
namespace Zerin.BookPlayer.V3.Interfaces;

public interface IECSBookPlayerReplayPage : IECSSystem
{
    void OnReplay();

    void ReplayFromTime(double time);
}
