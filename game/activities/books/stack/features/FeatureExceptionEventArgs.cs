namespace Zerin.FeatureServices.V1.Events;

public class FeatureExceptionEventArgs(Exception exception) : FeatureCompletedEventArgs(FeatureCloseType.EXCEPTION)
{
    public Exception Exception { get; } = exception;
}
