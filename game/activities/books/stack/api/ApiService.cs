using Zerin.ApiServices.V1.Exceptions;
using Zerin.ApiServices.V1.Interfaces;
using Zerin.ApiServices.V1.Payloads;
using Zerin.ApiServices.V1.Payloads.MobileConfig;
using Zerin.ApiServices.V1.Payloads.ResourceEnumerate;
using Zerin.Engine;
using Zerin.JsonServices.V1.Exceptions;
using Zerin.JsonServices.V1.Interfaces;
using Zerin.LogServices.Interfaces.V1.Interfaces;
using Zerin.Promises.V1.Core;
using Zerin.Promises.V1.Interfaces;
using Zerin.WebServices.V1.Core;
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
    private long _secondsAhead;

    public Uri? Host { get; private set; }

    private static long Now => new DateTimeOffset(Time.UtcNow).ToUnixTimeSeconds();

    public void LoadProfiles(string profilesJson)
    {
        if (jsonService.Deserialize<MobileConfigPayload>(profilesJson) is not { } payload)
        {
            logService.Fatal("ApiService: Could not import parse local payload");
            return;
        }

        _profiles.AddRange((payload.Endpoints ?? []).Select(static service => new ApiProfile(service.Key, service.Target)));
    }

    public void SetHost(string hostPath)
    {
        Host = new Uri(hostPath);
        _profiles.ForEach(static profile => profile.Initialize(null));
    }

    public IPromise<IWebResponse> Request(IApiRequest request)
    {
        Prepare(request);
        return webService.Request(request);
    }

    public IPromise<T> Request<T>(IApiRequest request) where T : class, IApiResponse => PromiseTasks.Run($"ApiService: {request.EndpointKey}", async ct =>
    {
        var response = await Request(request).Get(ct);
        return Read<T>(response) is { Success: true } answer ? answer : throw new ApiRequestFailedException(response, Read<ApiResponse<ApiErrorPayload>>(response).Payload);
    });

    public IPromise<IApiResponse<IResourceEnumeratePayload>> ResourceEnumerate(string profileKey, ResourceEnumerateArgs? resourceEnumerateArgs) =>
        PromiseTasks.Run($"ApiService: {profileKey}", async ct =>
        {
            var profile = GetProfile(profileKey.Length > 0 ? profileKey : apiServiceConfigProvider.DefaultProfileKey) ??
                          throw new InvalidOperationException($"There is no service '{profileKey}'.");
            var request = new WebRequest(GetFullUri(profile.ApiPath + apiServiceConfigProvider.ResourceEnumerate), HttpMethod.Post);
            if (resourceEnumerateArgs is not null)
            {
                request.Fields[ArgumentsField] = jsonService.Serialize(new[] { resourceEnumerateArgs });
            }

            IApiResponse<IResourceEnumeratePayload> answer = Read<ApiResponse<ResourceEnumeratePayload>>(await webService.Request(request).Get(ct));
            profile.Initialize(answer.Payload);
            _secondsAhead = (answer.Payload?.ReferenceTimestamp ?? Now) - Now;
            return answer;
        });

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

    private void Prepare(IApiRequest request)
    {
        request.ApiProfileKey = request.ApiProfileKey.Length > 0 ? request.ApiProfileKey : apiServiceConfigProvider.DefaultProfileKey;
        if (request.Arguments.Count > 0)
        {
            request.Fields.Add(ArgumentsField, jsonService.Serialize(request.Arguments));
        }

        foreach (var (key, value) in _defaultFields)
        {
            request.Fields[key] = value;
        }

        request.Uri = GetProfile(request.ApiProfileKey)?.GetEndpointPath(request.EndpointKey) is { } path
            ? GetFullUri(path)
            : throw new InvalidOperationException($"ApiService: Could not find endpoint for key: {request.EndpointKey}");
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
}
