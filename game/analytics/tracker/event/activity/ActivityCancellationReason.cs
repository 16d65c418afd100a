namespace Tevra.Runtime.Event.Activity;

public enum ActivityCancellationReason
{
    Unknown = 0,
    Voluntary = 1,
    Involuntary = 2,
}
