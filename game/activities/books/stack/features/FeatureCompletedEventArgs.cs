namespace Zerin.FeatureServices.V1.Events;

public class FeatureCompletedEventArgs(FeatureCloseType closeType) : EventArgs
{
    public FeatureCloseType CloseType { get; set; } = closeType;
}
