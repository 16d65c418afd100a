using App.Activities.Books.Stack.Web;

namespace Zerin.AssetServices.V1.Exceptions;

public sealed class MissingAssetException(Uri uri) : Exception($"There is nothing of use at {uri.AsSent()}.")
{
    public Uri Uri { get; } = uri;
}
