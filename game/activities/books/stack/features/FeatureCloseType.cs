namespace Zerin.FeatureServices.V1.Events;

public enum FeatureCloseType
{
    CANCEL = 0,
    COMPLETE = 1,
    EXCEPTION = 2,
}
