/*
 * Calls web services by endpoint key: each call looks the key up in the resource map, posts
 * through the given IHttp and unwraps the reply. RequestJson reads a JSON payload, RequestProtobuf
 * a protobuf envelope, and SendBIRequest only reports whether the post went through. When a
 * protobuf post fails, Explain asks the same server for its health check and picks the exception
 * by the result. The map has to hold the keys in use, health_check included, since a lookup that
 * misses throws KeyNotFoundException.
 */
using App.CoreServices.Identity;
using Google.Protobuf;
using Google.Protobuf.WellKnownTypes;
using Zerin.Engine;

namespace Kivo.Api;

public class Api(ApiData data, IHttp? http = null, IJson? json = null, IdentityModel? identityModel = null) : IApi
{
    private const string HealthCheckKey = "health_check";

    private readonly IHttp _http = http ?? new EngineHttp();
    private readonly IJson _json = json ?? new EngineJsonUtil();
    private readonly IdentityModel _identityModel = identityModel ?? new IdentityModel();
    /// <summary>
    /// Read anew at each lookup, so a replaced map counts from the next lookup on.
    /// </summary>
    private ApiData _data = data;

    public event ApiErrorEvent? OnApiError;

    public event ClientErrorEvent? OnClientError;

    public string Token => _identityModel.Token;

    public void SetApiData(ApiData data) => _data = data;

    public string GetResourceUrl(string resourceName) => UrlOf(resourceName);

    /// <summary>
    /// A post that fails leaves as FailedRequestException, without a health check or an event. An
    /// unreadable reply gives default, which is 0 for an int, while a readable one that reports no
    /// success throws.
    /// </summary>
    public async Task<T?> RequestJson<T>(string endpointName, object arguments, RequestArgs? requestArgs = null)
    {
        var reply = await _http.Request(UrlOf(endpointName), requestArgs ?? RequestArgs.Usual, Token, _json.ToJsonString(arguments));
        Payload<T> payload;
        try
        {
            payload = _json.Deserialize<Payload<T>>(reply);
        }
        catch (EngineJsonDeserializingException e)
        {
            Log.Exception(e);
            return default;
        }

        return payload.Success ? payload.Data : throw new ApiException($"Payload of type {typeof(T).FullName} failed.");
    }

    public async Task<T> RequestProtobuf<T>(
        string endpointName,
        byte[] arguments,
        RequestArgs? requestArgs = null,
        string? token = null,
        string? serverUrl = null,
        bool isCritical = true)
        where T : IMessage<T>, new()
    {
        var url = UrlOf(endpointName, serverUrl);
        byte[] reply;
        try
        {
            reply = await _http.RequestBinary(url, requestArgs ?? RequestArgs.Usual, token ?? Token, arguments);
        }
        catch (FailedRequestException e)
        {
            Log.Exception(e);
            // With the usual arguments this is reached after at most 6 attempts of 5 seconds, and
            // the health check can add 2 more, so a caller may wait about 32 seconds for the
            // exception.
            throw await Explain(e, endpointName, serverUrl, isCritical);
        }

        var response = LibraryResponse.ResponseObj.Parser.ParseFrom(reply);
        if (response.Success)
        {
            // Unpack compares the type named in the Any with T, so a success without a payload
            // throws here just as one of another type does.
            return (response.Payload ?? new Any()).Unpack<T>();
        }

        if (response.Error is not { } error)
        {
            throw new ApiException($"No error message was returned from the api, are you sure the endpoint {url} exists?");
        }

        if (requestArgs is not { HandlesRefusal: true })
        {
            OnApiError?.Invoke(error.Code, error.Message, endpointName);
        }

        throw new ApiException(error.Message, error.Code);
    }

    public Task<bool> IsReachable() => HealthCheck(null);

    /// <summary>
    /// The key is looked up outside the try, so an unknown one throws instead of giving false. The
    /// reply's content isn't read: a post that doesn't fail counts as true.
    /// </summary>
    public async Task<bool> SendBIRequest(string endpointName, string arguments, string token)
    {
        var url = UrlOf(endpointName);
        try
        {
            await _http.Request(url, RequestArgs.Usual, token, arguments);
            return true;
        }
        catch (FailedRequestException e)
        {
            Log.Exception(e);
            return false;
        }
    }

    private string UrlOf(string endpointName, string? serverUrl = null) =>
        _data.ResourceMap.TryGetValue(endpointName, out var resource)
            ? resource.UrlAt(serverUrl)
            : throw new KeyNotFoundException($"There is no endpoint '{endpointName}'.");

    /// <summary>Whether the service or the way to it is to blame.</summary>
    private async Task<Exception> Explain(FailedRequestException failure, string endpointName, string? serverUrl, bool isCritical)
    {
        var isReachable = await HealthCheck(serverUrl);
        if (!isCritical)
        {
            var reason = isReachable ? "One or more services are unavailable right now." : "There was a network connection issue.";
            return new ApiException(
                $"{reason} This exception would have required a restart if flagged critical: {failure.GetType().FullName}: {failure.Message}",
                0,
                failure);
        }

        if (isReachable)
        {
            OnClientError?.Invoke(typeof(ServiceOutageException), endpointName);
            return new ServiceOutageException("One or more services are unavailable right now", failure);
        }

        OnClientError?.Invoke(typeof(NoConnectionException), endpointName);
        return new NoConnectionException("There was a network connection issue, please check your connection and try again", failure);
    }

    /// <summary>
    /// Goes past _http, with one try and no token, so an IHttp passed to the constructor doesn't
    /// see this request.
    /// </summary>
    private async Task<bool> HealthCheck(string? serverUrl) =>
        (await Http.Send(new HttpRequest("GET", UrlOf(HealthCheckKey, serverUrl)) { TimeoutSeconds = 2 }, CancellationToken.None)).Succeeded;
}
