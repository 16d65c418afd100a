namespace Tevra.Runtime.Event;

public enum TrackingMode
{
    /// <summary>Each event leaves at once.</summary>
    Direct = 0,

    /// <summary>Events leave together, every few seconds.</summary>
    Batched = 1,
}
