namespace Zerin.ApiServices.V1.Events;

public sealed class ResourceEnumerateFailedEventArgs(string apiProfileKey) : EventArgs
{
    public string ApiProfileKey { get; } = apiProfileKey;
}
