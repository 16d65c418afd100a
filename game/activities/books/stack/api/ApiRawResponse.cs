/*
 * Adds to the common response a payload of untyped values by key, which may be null.
 */
using Zerin.ApiServices.V1.Interfaces;

namespace Zerin.ApiServices.V1.Core;

public sealed class ApiRawResponse : ApiResponse, IApiRawResponse
{
    public Dictionary<string, object>? Payload { get; set; }
}
