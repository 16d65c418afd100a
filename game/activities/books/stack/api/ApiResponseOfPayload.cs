using Zerin.ApiServices.V1.Interfaces;

namespace Zerin.ApiServices.V1.Core;

public sealed class ApiResponse<T> : ApiResponse, IApiResponse<T>
{
    public T? Payload { get; set; }
}
