using App.Activities.Books.Stack.Web;

namespace Zerin.CDNServices.V1.Exceptions;

public sealed class InvalidBundleException(Uri fileUri) : Exception($"There is no bundle at {fileUri.AsSent()}.")
{
    public Uri FileUri { get; } = fileUri;
}
