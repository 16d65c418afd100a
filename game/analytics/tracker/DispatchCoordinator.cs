using Tevra.Runtime.Networking;
using Tevra.Runtime.Store;
using Zerin.Engine;

namespace Tevra.Runtime;

/// <summary>Looks at the store about once a second, and sends all of it when enough has come together or waited.</summary>
public sealed class DispatchCoordinator : Component
{
    private float _lastUpdate;
    private float _intervalTimer;

    public required IEventDispatcher Dispatcher { get; set; }

    /// <summary>Whoever exchanges it also puts the events into the new one, and sends first what waits in the old one.</summary>
    public required IStoreDriver Store { get; set; }

    public DispatchCoordinatorConfig Config { get; set; } = new(Fidelity: 1, Capacity: 10, Interval: 3);

    /// <summary>Nothing comes back: what does not arrive is lost.</summary>
    public void SendAllInStore()
    {
        if (Store.RetrieveAll() is { Count: > 0 } events)
        {
            Dispatcher.Send(events);
        }
    }

    protected override void OnUpdate() => Step(Time.DeltaTime);

    /// <summary>A look sees the timers as the step before left them.</summary>
    internal void Step(float seconds)
    {
        if (_lastUpdate >= Config.Fidelity)
        {
            if (Store.GetSize() >= Config.Capacity || _intervalTimer >= Config.Interval)
            {
                SendAllInStore();
                _intervalTimer = 0;
            }

            _lastUpdate = 0;
        }

        _intervalTimer += seconds;
        _lastUpdate += seconds;
    }
}
