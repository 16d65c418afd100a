using Zerin.WebServices.V1.Interfaces;

namespace Zerin.ApiServices.V1.Interfaces;

public interface IApiRequest : IWebRequest
{
    /// <summary>Empty for the usual one.</summary>
    string ApiProfileKey { get; set; }

    string EndpointKey { get; }

    /// <summary>Sent as one field of JSON.</summary>
    List<object> Arguments { get; }
}
