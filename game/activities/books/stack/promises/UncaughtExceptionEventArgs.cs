namespace Zerin.Promises.V1.Core.Events;

public sealed class UncaughtExceptionEventArgs : EventArgs
{
    internal UncaughtExceptionEventArgs(Exception exception) => Exception = exception;

    public Exception Exception { get; set; }
}
