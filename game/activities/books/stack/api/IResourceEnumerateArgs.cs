namespace Zerin.ApiServices.V1.Interfaces;

/// <summary>For which clients a service is to name its endpoints.</summary>
public interface IResourceEnumerateArgs
{
    string Platform { get; }

    string Environment { get; }
}
