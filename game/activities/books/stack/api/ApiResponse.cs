using Zerin.ApiServices.V1.Interfaces;

namespace Zerin.ApiServices.V1.Core;

public class ApiResponse : IApiResponse
{
    public bool Success { get; set; }

    public string? Token { get; set; }

    public string? AppSessionId { get; set; }
}
