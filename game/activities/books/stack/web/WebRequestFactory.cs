using Zerin.WebServices.V1.Interfaces;

namespace Zerin.WebServices.V1.Core;

public sealed class WebRequestFactory : IWebRequestFactory
{
    public IWebRequest Create(Uri uri, HttpMethod httpMethod) => new WebRequest(uri, httpMethod);
}
