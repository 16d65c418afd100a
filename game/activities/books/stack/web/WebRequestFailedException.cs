using Zerin.WebServices.V1.Interfaces;

namespace Zerin.WebServices.Interfaces.V1.Exceptions;

public sealed class WebRequestFailedException : WebRequestException
{
    public WebRequestFailedException() { }

    public WebRequestFailedException(string message) : base(message) { }

    public WebRequestFailedException(string message, Exception innerException) : base(message, innerException) { }

    public WebRequestFailedException(IWebRequest request, IWebResponse response) : base(request, response) { }
}
