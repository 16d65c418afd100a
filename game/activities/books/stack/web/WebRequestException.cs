using Zerin.WebServices.V1.Interfaces;

namespace Zerin.WebServices.Interfaces.V1.Exceptions;

/// <summary>No answer came.</summary>
public class WebRequestException : Exception
{
    public WebRequestException() { }

    public WebRequestException(string message) : base(message) { }

    public WebRequestException(string message, Exception innerException) : base(message, innerException) { }

    public WebRequestException(IWebRequest request, IWebResponse response) => (Request, Response) = (request, response);

    public IWebRequest? Request { get; }

    public IWebResponse? Response { get; }
}
