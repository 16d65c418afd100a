namespace Zerin.ApiServices.V1.Interfaces;

public interface IApiResponse
{
    bool Success { get; }

    string? Token { get; }

    string? AppSessionId { get; }
}
