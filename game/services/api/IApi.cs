using Google.Protobuf;

namespace Kivo.Api;

/// <summary>The one way to the web services. Endpoints are called by their keys, as <see cref="BootstrapApi"/> names them.</summary>
public interface IApi
{
    /// <summary>The server answered with an error that the caller doesn't handle. Raised before the call fails.</summary>
    event ApiErrorEvent? OnApiError;

    /// <summary>A call that the game can't do without never reached its service. Raised before the call fails.</summary>
    event ClientErrorEvent? OnClientError;

    /// <summary>The session token; empty when nobody is signed in.</summary>
    string Token { get; }

    void SetApiData(ApiData data);

    string GetResourceUrl(string resourceName);

    /// <summary>Null when the reply can't be read.</summary>
    Task<T?> RequestJson<T>(string endpointName, object arguments, RequestArgs? requestArgs = null);

    /// <summary>
    /// Sends a serialized message and gives the reply's. Fails with <see cref="ApiException"/> when the server refuses, and
    /// with <see cref="NoConnectionException"/> or <see cref="ServiceOutageException"/> when it can't be reached; calls
    /// that are not critical fail with an <see cref="ApiException"/> of code 0 then.
    /// </summary>
    /// <param name="arguments">The request message; <see cref="Arguments.Empty"/> when it has no fields.</param>
    /// <param name="requestArgs">Time-out and retries.</param>
    /// <param name="token">Takes the place of the session token, also when it is empty.</param>
    /// <param name="serverUrl">Scheme and domain of another server.</param>
    /// <param name="isCritical">Whether the player has to know of a lost connection.</param>
    Task<T> RequestProtobuf<T>(
        string endpointName,
        byte[] arguments,
        RequestArgs? requestArgs = null,
        string? token = null,
        string? serverUrl = null,
        bool isCritical = true)
        where T : IMessage<T>, new();

    /// <summary>Whether the server answers at all.</summary>
    Task<bool> IsReachable();

    /// <summary>Posts events and says whether they arrived.</summary>
    Task<bool> SendBIRequest(string endpointName, string arguments, string token);
}
