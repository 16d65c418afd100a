using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>Loads the sprite of an image, and lets go of it when another one takes its place.</summary>
public sealed class AssetPicture : Component
{
    private AssetHandle<Sprite> _sprite;
    private bool _isCreated;

    public required Image Image { get; init; }

    public string Address
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                LoadIfCreated();
            }
        }
    } = "";

    protected override void OnCreate()
    {
        _isCreated = true;
        LoadIfCreated();
    }

    protected override void OnDestroy() => _sprite.Release();

    private void LoadIfCreated()
    {
        // Before and after its life nobody would let go of it.
        if (_isCreated && IsAlive)
        {
            Loop.Forget(Load(Address));
        }
    }

    private async Task Load(string address)
    {
        var before = _sprite;
        _sprite = Assets.Load<Sprite>(address);
        var sprite = await _sprite;
        before.Release();
        if (address == Address)
        {
            Image.Sprite = sprite;
        }
    }
}
