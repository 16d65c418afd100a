using Zerin.JsonServices.V1.Attributes;
using Zerin.WebServices.V1.Interfaces;

namespace Zerin.WebServices.V1.Core;

public class WebRequest(Uri? uri, HttpMethod method) : IWebRequest
{
    public Uri? Uri { get; set; } = uri;

    public Dictionary<string, string> Fields { get; } = [];

    public Dictionary<string, byte[]> BinaryData { get; } = [];

    public Dictionary<string, string> BinaryNames { get; } = [];

    public Dictionary<string, string> Headers { get; } = [];

    public HttpMethod Method { get; set; } = method;

    [JsonIgnore]
    public Action<IWebResponse>? SuccessCallback { get; set; }

    [JsonIgnore]
    public Action<IWebResponse>? FailureCallback { get; set; }
}
