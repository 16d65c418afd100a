/*
 * Lets this system change the order of updates through events the runner listens to.
 */
namespace Zerin.BookPlayer.V3.Interfaces;

public interface IECSOrientationSystem : IECSSystem
{
    event ECSystemUpdate? AddSystems;

    event ECSystemUpdate? RemoveSystems;
}
