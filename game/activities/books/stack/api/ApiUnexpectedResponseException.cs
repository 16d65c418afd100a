using Zerin.WebServices.V1.Interfaces;

namespace Zerin.ApiServices.V1.Exceptions;

/// <summary>The answer can't be read.</summary>
public sealed class ApiUnexpectedResponseException(string message, IWebResponse webResponse, Exception? innerException = null) : Exception(message, innerException)
{
    public IWebResponse WebResponse { get; } = webResponse;
}
