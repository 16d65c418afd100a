namespace Zerin.ApiServices.V1.Interfaces;

public interface IApiServiceConfigProvider
{
    string DefaultProfileKey { get; set; }

    /// <summary>Where a service names its endpoints, behind the path of its profile.</summary>
    string ResourceEnumerate { get; set; }
}
