namespace Zerin.WebServices.V1.Interfaces;

public interface IWebResponse
{
    bool Success { get; }

    /// <summary>-1 when no answer came.</summary>
    int StatusCode { get; }

    Uri? Uri { get; }

    T? As<T>();

    IWebPayload? As(Type type);

    string? GetText();

    byte[]? GetBytes();
}
