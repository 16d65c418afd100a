using Zerin.ApiServices.V1.Interfaces;
using Zerin.WebServices.V1.Core;
using HttpMethod = Zerin.WebServices.V1.Core.HttpMethod;

namespace Zerin.ApiServices.V1.Core;

public sealed class ApiRequest(string profileKey, string endpointKey, HttpMethod method) : WebRequest(null, method), IApiRequest
{
    public ApiRequest(string endpointKey, HttpMethod method) : this("", endpointKey, method) { }

    public string ApiProfileKey { get; set; } = profileKey;

    public string EndpointKey => endpointKey;

    public List<object> Arguments { get; } = [];
}
