using System.Numerics;
using App.Activities.Books.Model;
using Zerin.ECS.V1;
using Zerin.Engine;

namespace App.Activities.Books.Pictures;

/// <summary>A picture of a page. It fills the page, whatever its size, unless it is a thing with a place of its own.</summary>
internal sealed class BookPicture(Entity entity, string url, Node node)
{
    private const string Thing = "thing";

    private static readonly Vector2 PagePixels = BookModelTemplate.PageSize * Screen.PixelsPerUnit;

    public Entity Entity => entity;

    public string Page { get; } = entity.Read("parent", "uuid") ?? "";

    public string Url => url;

    public Node Node => node;

    /// <summary>Its picture is there or on its way.</summary>
    public bool IsWanted { get; set; }

    public Texture? Texture { get; private set; }

    public static Node MakeNode(Entity entity, Node? page, string layer)
    {
        var node = new Node(entity.Uuid, new SpriteRenderer { Order = entity.Read("layer", "layer").ToInt32(0) }) { Layer = layer };
        node.SetParent(page, keepWorld: false);
        return node;
    }

    /// <param name="isFree">A book of films has pictures of any size.</param>
    public void Show(Texture texture, bool isFree)
    {
        Texture = texture;
        var size = entity.Has(Thing) ? Read("width", "height") : isFree ? new(texture.Width, texture.Height) : PagePixels;
        // Things are held at their foot, from which they hop and stretch.
        var pivot = entity.Has(Thing) ? new Vector2(0.5f, 0) : Vector2.UnitY;
        var corner = entity.Has(Thing) ? Read("x", "y") + (size * new Vector2(0.5f, 1)) : Vector2.Zero;
        var renderer = node.Need<SpriteRenderer>();
        renderer.Sprite = Sprite.Create(texture, pivot: pivot);
        renderer.Size = size / Screen.PixelsPerUnit;
        node.LocalPosition = new Vector3(corner.X, -corner.Y, 0) / Screen.PixelsPerUnit;
    }

    /// <returns>What it showed, for whoever knows whether another picture still needs it.</returns>
    public Texture? Release()
    {
        var texture = Texture;
        (node.Need<SpriteRenderer>().Sprite, Texture) = (null, null);
        return texture;
    }

    private Vector2 Read(string x, string y) => new((float)entity.Number(Thing, x), (float)entity.Number(Thing, y));
}
