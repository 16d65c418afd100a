using Zerin.ApiServices.V1.Interfaces;

namespace Zerin.ApiServices.V1.Core;

public sealed class ApiServiceConfigProvider : IApiServiceConfigProvider
{
    public string DefaultProfileKey { get; set; } = "default";

    public string ResourceEnumerate { get; set; } = "/Resource/Enumerate/init";
}
