using App.Services.Content;

namespace Zerin.AssetManagement;

/// <summary>Pictures to paint by colour key.</summary>
public sealed class AddressableUrlPBN : CatalogUrl<AddressableUrlPBN>
{
    private AddressableUrlPBN() { }
}
