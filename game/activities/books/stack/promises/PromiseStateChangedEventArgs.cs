namespace Zerin.Promises.V1.Core.Events;

public sealed class PromiseStateChangedEventArgs(Promise promise, PromiseTransistionState promiseTransistionState) : EventArgs
{
    public Promise Promise { get; set; } = promise;

    public PromiseTransistionState PromiseTransistionState { get; set; } = promiseTransistionState;
}
