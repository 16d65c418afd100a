using App.Services.Content;

namespace Zerin.AssetManagement;

/// <summary>Pictures, sounds and texts that every screen may need.</summary>
public sealed class AddressableUrl : CatalogUrl<AddressableUrl>
{
    private AddressableUrl() { }
}
