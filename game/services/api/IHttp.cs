namespace Kivo.Api;

/// <summary>Posts, again and again if need be. Fails with <see cref="FailedRequestException"/> after the last attempt.</summary>
public interface IHttp
{
    /// <summary>Posts a JSON text as the form field "arguments".</summary>
    Task<string> Request(string uri, RequestArgs requestArgs, string token, string? arguments);

    Task<byte[]> RequestBinary(string uri, RequestArgs requestArgs, string token, byte[] arguments);
}
