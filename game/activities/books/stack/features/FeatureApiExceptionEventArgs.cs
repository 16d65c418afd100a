namespace Zerin.FeatureServices.V1.Events;

public sealed class FeatureApiExceptionEventArgs(string apiErrorCode, Exception exception) : FeatureExceptionEventArgs(exception)
{
    public string ApiErrorCode { get; } = apiErrorCode;
}
