using HttpMethod = Zerin.WebServices.V1.Core.HttpMethod;

namespace Zerin.WebServices.V1.Interfaces;

public interface IWebRequestFactory
{
    IWebRequest Create(Uri uri, HttpMethod httpMethod);
}
