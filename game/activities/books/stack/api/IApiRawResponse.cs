namespace Zerin.ApiServices.V1.Interfaces;

/// <summary>For answers of which nobody knows the form.</summary>
public interface IApiRawResponse : IApiResponse
{
    Dictionary<string, object>? Payload { get; }
}
