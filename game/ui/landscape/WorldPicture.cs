using Zerin.Engine;

namespace App.UI.Landscape;

/// <summary>Shows a picture of the catalogs in the scenery as soon as it is there, paler the further away it is.</summary>
internal sealed class WorldPicture : Component
{
    private AssetHandle<Sprite> _picture;

    public required string Address { get; init; }

    /// <summary>In pixels; with 0 it has its own size.</summary>
    public float Width { get; init; }

    public float Alpha { get; init; } = 1;
    public int Order { get; init; }
    public bool FlipX { get; init; }

    /// <summary>Wherever something of it is to be seen.</summary>
    public bool IsTouchable { get; init; }

    /// <summary>Laid over the picture; its alpha says how strongly.</summary>
    public Colour Haze { get; init; } = Colour.Clear;

    protected override void OnCreate() => Loop.Forget(Show());

    protected override void OnDestroy() => _picture.Release();

    private async Task Show()
    {
        _picture = Assets.Load<Sprite>(Address);
        if (await _picture is not { } picture || !IsAlive)
        {
            return;
        }

        var shown = Haze.A > 0 ? Faded(picture) : picture;
        var renderer = new SpriteRenderer
        {
            Sprite = shown,
            Size = shown.Size * ((Width > 0 ? Width / shown.Size.X : 1) / Screen.PixelsPerUnit),
            Order = Order,
            FlipX = FlipX,
            Alpha = Alpha,
        };
        Node.Add(renderer);
        if (IsTouchable)
        {
            Node.Add(new SpriteCollider { Shown = renderer });
        }
    }

    private Sprite Faded(Sprite picture) => Sprite.Draw(picture.Size.X, picture.Size.Y, pen =>
    {
        var place = new Rect(0, 0, picture.Size.X, picture.Size.Y);
        pen.Sprite(picture, place);
        pen.Halo(picture, place, 0, Haze);
    });
}
