/*
 * Forwards to the static AddressableHelpers behind an interface; a handle obtained here is the
 * caller's to release.
 */
using Zerin.Engine;

namespace Zerin.AssetManagement;

public class AddressableInterface : IAddressableInterface
{
    public Task<AssetHandle<T>> GetAssetByAddress<T>(string address) where T : class =>
        AddressableHelpers.GetAssetByAddress<T>(address);

    public void ReleaseIfValid<T>(AssetHandle<T> resource) where T : class => AddressableHelpers.ReleaseIfValid(resource);
}
