namespace Tevra.Runtime;

/// <summary>
/// Seconds between two looks at the store, the number of events that makes a look send them, and the seconds after
/// which a look sends fewer.
/// </summary>
public readonly record struct DispatchCoordinatorConfig(float Fidelity, int Capacity, float Interval);
