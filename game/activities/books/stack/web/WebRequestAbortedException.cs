using Zerin.WebServices.V1.Interfaces;

namespace Zerin.WebServices.Interfaces.V1.Exceptions;

public sealed class WebRequestAbortedException : WebRequestException
{
    public WebRequestAbortedException() { }

    public WebRequestAbortedException(string message) : base(message) { }

    public WebRequestAbortedException(string message, Exception innerException) : base(message, innerException) { }

    public WebRequestAbortedException(IWebRequest request, IWebResponse response) : base(request, response) { }
}
