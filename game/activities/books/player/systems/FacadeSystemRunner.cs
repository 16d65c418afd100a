/*
 * Passes the clock's calls on to the runner and widens its float time to double. Only adding does
 * more: it first asks whether the key is in the order, since the runner would insert it a second
 * time.
 */
using Zerin.BookPlayer.V3.Interfaces;

namespace Zerin.BookPlayer.V3;

public sealed class FacadeSystemRunner(IECSSystemRunner runner) : IFacadeSystemRunner
{
    public bool SystemInitialized() => runner.SystemsInitialized();

    public void SystemStart(IECSTimelineState state) => runner.SystemStart(state);

    public void UpdateSystems(float currentTime, IECSTimelineState state) => runner.UpdateSystems(currentTime, state);

    public void SystemEnd(IECSTimelineState state) => runner.SystemEnd(state);

    public void RemoveSystemFromOrder(ECSSystemRunner.ECSystems key) => runner.RemoveSystemFromOrder(key);

    public void RemoveSystemsFromOrder(IEnumerable<ECSSystemRunner.ECSystems> keys) => runner.RemoveSystemsFromOrder(keys);

    public void AddSystemToOrder(ECSSystemRunner.ECSystems key)
    {
        if (!runner.SystemExistInOrder(key))
        {
            runner.AddSystemToOrder(key);
        }
    }

    /// <summary>
    /// A system that is there already keeps its place, whatever the index says, so this can't move
    /// one.
    /// </summary>
    public void AddSystemToOrder(ECSSystemRunner.ECSystems key, int index)
    {
        if (!runner.SystemExistInOrder(key))
        {
            runner.AddSystemToOrder(key, index);
        }
    }
}
