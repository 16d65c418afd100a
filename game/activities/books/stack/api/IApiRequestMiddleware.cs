namespace Zerin.ApiServices.V1.Interfaces;

/// <summary>May change a request before it is sent.</summary>
public interface IApiRequestMiddleware
{
    void Execute(IApiRequest request);
}
