namespace Zerin.Promises.V1.Core.Events;

public sealed class PromiseCancelRequestedEventArgs : EventArgs;
