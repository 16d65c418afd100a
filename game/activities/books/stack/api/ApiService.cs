using App.Activities.Books.Stack.Promises;
using Zerin.ApiServices.V1.Events;
using Zerin.ApiServices.V1.Exceptions;
using Zerin.ApiServices.V1.Interfaces;
using Zerin.ApiServices.V1.Payloads;
using Zerin.ApiServices.V1.Payloads.MobileConfig;
using Zerin.ApiServices.V1.Payloads.ResourceEnumerate;
using Zerin.Engine;
using Zerin.JsonServices.V1.Exceptions;
using Zerin.JsonServices.V1.Interfaces;
using Zerin.LogServices.Interfaces.V1.Interfaces;
using Zerin.Promises.V1.Interfaces;
using Zerin.WebServices.V1.Interfaces;
using HttpMethod = Zerin.WebServices.V1.Core.HttpMethod;

namespace Zerin.ApiServices.V1.Core;

/// <summary>
/// For hosts whose books come with services of their own, such as one that keeps reading positions. The game's own services
/// don't speak JSON; its client is the one for them.
/// </summary>
public sealed class ApiService(
    IWebService webService, IJsonService jsonService, IApiServiceConfigProvider apiServiceConfigProvider, ILogService logService) : IApiService
{
    private const string ArgumentsField = "arguments";

    private readonly List<IApiProfile> _profiles = [];
    private readonly Dictionary<string, string> _defaultFields = [];
    private readonly List<IApiRequestMiddleware> _requestMiddleware = [];
    private readonly List<IApiResponseMiddleware> _responseMiddleware = [];
    private readonly IJsonService _jsonService = Teach(jsonService);
    private long _secondsAhead;

    public event EventHandler<ResourceEnumeratedEventArgs>? ResourceEnumerated;

    public event EventHandler<ResourceEnumerateFailedEventArgs>? ResourceEnumerateFailed;

    public Uri? Host { get; private set; }

    public string Platform { get; set; } = new ResourceEnumerateArgs().Platform;

    private static long Now => new DateTimeOffset(Time.UtcNow).ToUnixTimeSeconds();

    public void LoadProfiles(string profilesJson)
    {
        if (_jsonService.Deserialize<MobileConfigPayload>(profilesJson) is not { } payload)
        {
            logService.Fatal("ApiService: Could not import parse local payload");
            return;
        }

        _profiles.AddRange((payload.Endpoints ?? []).Select(static service => new ApiProfile(service.Key, service.Target)));
    }

    public void SetHost(string hostPath)
    {
        Host = new Uri(hostPath);
        foreach (var profile in _profiles)
        {
            profile.Endpoints.Clear();
            profile.Domains.Clear();
        }
    }

    public IPromise<IWebResponse> Request(IApiRequest request)
    {
        Prepare(request);
        return webService.Request(request);
    }

    public IPromise<T> Request<T>(IApiRequest request) where T : class, IApiResponse
    {
        Prepare(request);
        return PromiseTasks.Run($"ApiService: {request.EndpointKey}", async ct =>
        {
            var response = await webService.Request(request).Get(ct);
            return Read<T>(response) is { Success: true } answer && response.Success ? answer : throw new ApiRequestFailedException(response, ReadError(response));
        });
    }

    public IPromise<IApiResponse<IResourceEnumeratePayload>> ResourceEnumerate(string profileKey, IResourceEnumerateArgs? resourceEnumerateArgs) =>
        ResourceEnumerate<IResourceEnumeratePayload>(profileKey, resourceEnumerateArgs);

    public IPromise<IApiResponse<T>> ResourceEnumerate<T>(string profileKey, IResourceEnumerateArgs? resourceEnumerateArgs) where T : class, IResourceEnumeratePayload
    {
        profileKey = profileKey.Length > 0 ? profileKey : apiServiceConfigProvider.DefaultProfileKey;
        var answered = PromiseTasks.Run($"ApiService: {profileKey}", async ct =>
        {
            var profile = GetProfile(profileKey) ?? throw new InvalidOperationException($"There is no service '{profileKey}'.");
            var request = new ApiRequest(profile.Key, apiServiceConfigProvider.ResourceEnumerate, HttpMethod.Post)
            {
                Uri = GetFullUri(profile.ApiPath + apiServiceConfigProvider.ResourceEnumerate),
            };
            if (resourceEnumerateArgs is not null)
            {
                request.Fields[ArgumentsField] = _jsonService.Serialize(new[] { resourceEnumerateArgs });
            }

            RunMiddleware(request);

            var response = await webService.Request(request).Get(ct);
            var answer = Read<IApiResponse<T>>(response);
            if (!response.Success || (!answer.Success && ReadError(response)?.Error is not null))
            {
                // What a service says of its trouble names no endpoints, and would empty the list.
                throw new ApiRequestFailedException(response, ReadError(response));
            }

            var payload = answer.Payload ?? throw new ApiUnexpectedResponseException($"The service '{profile.Key}' names no endpoints.", response);
            profile.Initialize(payload);
            _secondsAhead = payload.ReferenceTimestamp - Now;
            return answer;
        });
        answered.Finally(() =>
        {
            if (answered.Value is { } answer)
            {
                ResourceEnumerated?.Invoke(this, new(GetProfile(profileKey)!, answer)); // It has just been filled.
            }
            else
            {
                ResourceEnumerateFailed?.Invoke(this, new(profileKey));
            }
        });
        return answered;
    }

    public void AddDefaultField(string fieldKey, string value) => _defaultFields[fieldKey] = value;

    public void RemoveDefaultField(string fieldKey) => _defaultFields.Remove(fieldKey);

    public IApiProfile? GetProfile(string profileKey)
    {
        var profile = _profiles.Find(profile => profile.Key == profileKey);
        if (profile is null)
        {
            logService.FatalFormat(null, "ApiService: Cannot find ApiProfile for key: {0}", profileKey);
        }

        return profile;
    }

    public Uri GetFullUri(string endpointPath) =>
        new UriBuilder(Host ?? throw new InvalidOperationException("The services have no host yet.")) { Path = endpointPath }.Uri;

    public long GetTimestamp() => Now + _secondsAhead;

    public void RegisterMiddleware(IApiRequestMiddleware apiRequestMiddleware) => _requestMiddleware.Add(apiRequestMiddleware);

    public void RegisterMiddleware(IApiResponseMiddleware apiResponseMiddleware) => _responseMiddleware.Add(apiResponseMiddleware);

    /// <summary>Lets answers be asked for by their interfaces.</summary>
    private static IJsonService Teach(IJsonService jsonService)
    {
        jsonService.MapInteropType(typeof(IApiResponse), typeof(ApiResponse));
        jsonService.MapInteropType(typeof(IApiResponse<>), typeof(ApiResponse<>));
        jsonService.MapInteropType(typeof(IApiRawResponse), typeof(ApiRawResponse));
        jsonService.MapInteropType(typeof(IResourceEnumeratePayload), typeof(ResourceEnumeratePayload));
        return jsonService;
    }

    private void Prepare(IApiRequest request)
    {
        request.ApiProfileKey = request.ApiProfileKey.Length > 0 ? request.ApiProfileKey : apiServiceConfigProvider.DefaultProfileKey;
        if (request.Arguments.Count > 0)
        {
            request.Fields.Add(ArgumentsField, _jsonService.Serialize(request.Arguments));
        }

        foreach (var (key, value) in _defaultFields)
        {
            request.Fields[key] = value;
        }

        RunMiddleware(request);
        var profile = GetProfile(request.ApiProfileKey) ?? throw Missing("profile", request.ApiProfileKey);
        request.Uri = GetFullUri(profile.GetEndpointPath(request.EndpointKey) ?? throw Missing("endpoint", request.EndpointKey));
    }

    private void RunMiddleware(IApiRequest request)
    {
        _requestMiddleware.ForEach(middleware => middleware.Execute(request));
        var callback = request.SuccessCallback;
        request.SuccessCallback = response =>
        {
            _responseMiddleware.ForEach(middleware => middleware.Execute(response));
            callback?.Invoke(response);
        };
    }

    private InvalidOperationException Missing(string kind, string key)
    {
        var message = $"ApiService: Could not find {kind} for key: {key}";
        logService.Fatal(message);
        return new(message);
    }

    private static T Read<T>(IWebResponse response) where T : class
    {
        try
        {
            return response.As<T>() ?? throw new ApiUnexpectedResponseException("ApiResponse was null.", response);
        }
        catch (JsonDeserializationException e)
        {
            throw new ApiUnexpectedResponseException("Failed to Deserialize", response, e);
        }
    }

    /// <summary>Null where the service says no and nothing more.</summary>
    private static ApiErrorPayload? ReadError(IWebResponse response)
    {
        try
        {
            return response.As<ApiResponse<ApiErrorPayload>>()?.Payload;
        }
        catch (JsonDeserializationException)
        {
            return null;
        }
    }
}
