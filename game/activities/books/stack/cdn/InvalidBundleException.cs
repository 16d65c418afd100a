namespace Zerin.CDNServices.V1.Exceptions;

public sealed class InvalidBundleException(Uri fileUri) : Exception($"There is no bundle at {fileUri}.")
{
    public Uri FileUri { get; } = fileUri;
}
