namespace Zerin.BookPlayer.V3.Interfaces;

/// <summary>The systems as the clock sees them.</summary>
public interface IFacadeSystemRunner
{
    bool SystemInitialized();

    void SystemStart(IECSTimelineState state);

    void UpdateSystems(float currentTime, IECSTimelineState state);

    void SystemEnd(IECSTimelineState state);

    void RemoveSystemFromOrder(ECSSystemRunner.ECSystems key);

    void RemoveSystemsFromOrder(IEnumerable<ECSSystemRunner.ECSystems> keys);

    /// <summary>Unless it is there already.</summary>
    void AddSystemToOrder(ECSSystemRunner.ECSystems key);

    void AddSystemToOrder(ECSSystemRunner.ECSystems key, int index);
}
