/*
 * Starts, updates and ends the systems in their order, and lets that order be changed while the
 * book is open.
 */
namespace Zerin.BookPlayer.V3.Interfaces;

public interface IECSSystemRunner
{
    void SystemStart(IECSTimelineState state);

    void SystemEnd(IECSTimelineState state);

    void UpdateSystems(double time, IECSTimelineState state);

    bool SystemsInitialized();

    void ModifySystemOrder(IECSystemRunnerArgs args);

    void RemoveSystemFromOrder(ECSSystemRunner.ECSystems key);

    void RemoveSystemsFromOrder(IEnumerable<ECSSystemRunner.ECSystems> keys);

    void AddSystemToOrder(ECSSystemRunner.ECSystems key);

    /// <summary>
    /// Doesn't look for the key first; callers ask SystemExistInOrder, as the facade does.
    /// </summary>
    void AddSystemToOrder(ECSSystemRunner.ECSystems key, int index);

    bool SystemExistInOrder(ECSSystemRunner.ECSystems key);
}
