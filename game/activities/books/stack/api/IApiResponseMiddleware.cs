using Zerin.WebServices.V1.Interfaces;

namespace Zerin.ApiServices.V1.Interfaces;

/// <summary>Sees each answer before anybody else, also those that say no.</summary>
public interface IApiResponseMiddleware
{
    void Execute(IWebResponse response);
}
