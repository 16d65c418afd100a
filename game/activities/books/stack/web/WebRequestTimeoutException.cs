using Zerin.WebServices.V1.Interfaces;

namespace Zerin.WebServices.Interfaces.V1.Exceptions;

public sealed class WebRequestTimeoutException : WebRequestException
{
    public WebRequestTimeoutException() { }

    public WebRequestTimeoutException(string message) : base(message) { }

    public WebRequestTimeoutException(string message, Exception innerException) : base(message, innerException) { }

    public WebRequestTimeoutException(IWebRequest request, IWebResponse response) : base(request, response) { }
}
