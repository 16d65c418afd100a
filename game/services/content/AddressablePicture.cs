/*
 * Starts loading when the component is created and passes the sprite to the derived class's Show,
 * while the handle stays here until OnDestroy releases it.
 */
using Zerin.AssetManagement;
using Zerin.Engine;

namespace App.Services.Content;

/// <summary>Shows a picture by its address for as long as its node lives.</summary>
public abstract class AddressablePicture : Component
{
    private AssetHandle<Sprite> _sprite;

    public required string Address { get; init; }

    protected override void OnCreate() => Loop.Forget(Load());

    protected override void OnDestroy() => _sprite.Release();

    protected abstract void Show(Sprite sprite);

    private async Task Load()
    {
        var handle = await AddressableHelpers.GetAssetByAddress<Sprite>(Address);
        // The component can die during the await. OnDestroy has then already run with an empty
        // field, so the late handle is released here.
        if (!IsAlive)
        {
            handle.Release();
        }
        else if (handle.Result is { } sprite)
        {
            _sprite = handle;
            Show(sprite);
        }
        else
        {
            Log.Error($"Error while attempting to get addressable {Address}");
        }
    }
}
