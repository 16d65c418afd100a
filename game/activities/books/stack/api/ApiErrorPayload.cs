/*
 * Wraps an error's code and message; Error itself may be null, so check it first.
 */
namespace Zerin.ApiServices.V1.Payloads;

public sealed record ApiErrorPayload(ApiErrorPayload.ApiError? Error)
{
    public sealed record ApiError(int Code, string? Message);
}
