namespace Kivo.Api;

/// <summary>A call failed. The code is the server's; 0 when it gave none.</summary>
public class ApiException(string message, int errorCode, Exception? inner) : Exception(message, inner)
{
    public ApiException(string message) : this(message, 0, null) { }

    public ApiException(string message, int errorCode) : this(message, errorCode, null) { }

    public int ErrorCode { get; } = errorCode;
}
