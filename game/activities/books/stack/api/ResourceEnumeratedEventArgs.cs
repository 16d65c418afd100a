using Zerin.ApiServices.V1.Interfaces;

namespace Zerin.ApiServices.V1.Events;

public sealed class ResourceEnumeratedEventArgs(IApiProfile apiProfile, IApiResponse<IResourceEnumeratePayload> payload) : EventArgs
{
    public IApiProfile ApiProfile { get; } = apiProfile;

    public IApiResponse<IResourceEnumeratePayload> Payload { get; } = payload;
}
