namespace Zerin.ApiServices.V1.Interfaces;

public interface IApiResponse<out T> : IApiResponse
{
    T? Payload { get; }
}
