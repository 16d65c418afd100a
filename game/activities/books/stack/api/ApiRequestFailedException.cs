using Zerin.ApiServices.V1.Payloads;
using Zerin.WebServices.V1.Interfaces;

namespace Zerin.ApiServices.V1.Exceptions;

/// <summary>The service has said no.</summary>
public sealed class ApiRequestFailedException(IWebResponse webResponse, ApiErrorPayload? payload) : Exception(payload?.Error?.Message)
{
    public IWebResponse WebResponse { get; } = webResponse;

    public ApiErrorPayload? Payload { get; } = payload;
}
