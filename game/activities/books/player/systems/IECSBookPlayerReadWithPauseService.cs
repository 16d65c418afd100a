/*
 * Adds to the common calls one that takes a pause flag and a time.
 */
namespace Zerin.BookPlayer.V3.Interfaces;

public interface IECSBookPlayerReadWithPauseService : IECSSystem
{
    void PausePage(bool pausePage, double time);
}
