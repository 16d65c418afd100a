namespace Zerin.Promises.V1.Core.Events;

public enum PromiseTransistionState
{
    Initialized = 0,
    ResolvedBeforeCallbacks = 1,
    ResolvedAfterCallbacks = 2,
    FailedBeforeCallbacks = 3,
    FailedAfterCallbacks = 4,
}
