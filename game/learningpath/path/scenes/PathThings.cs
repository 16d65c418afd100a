/*
 * Builds the node trees of the things that stand on a path, with their sprites drawn in code. Each
 * builder makes new components on every call and passes the same instances to the controlling
 * component and to the tree, so that the controller acts on what is really shown. Sizes of
 * colliders and positions of nodes are in units, those inside the drawing methods in pixels;
 * PathOrder decides what covers what.
 */
using System.Numerics;
using App.LearningPath.Path.UI;
using App.LearningPath.Scripts.UI;
using App.UI.Kit;
using App.UI.Landscape;
using App.UI.Scripts;
using Zerin.Engine;

namespace App.LearningPath.Path.Scenes;

/// <summary>Builds what stands on every path: bubble, chest, portal and sign.</summary>
internal static class PathThings
{
    private const float TipHeight = 0.98f;

    private static readonly Vector2 BubbleSize = new(240, 240);
    /// <summary>
    /// Its X also enters DrawBubble, which shifts the tip the other way. Change it here only, and
    /// both stay in step.
    /// </summary>
    private static readonly Vector3 BubbleMiddle = new(0.3f, 1.58f, 0);

    public static Node PictureBubble()
    {
        // Three orders in a row, 10 to 12, keep the picture over the bubble and the icon over the
        // picture.
        var (picture, icon) = (new SpriteRenderer { Order = PathOrder.Bubble + 1 }, new SpriteRenderer { Order = PathOrder.Bubble + 2 });
        // The sprite is drawn in pixels and the collider measured in units; dividing makes the
        // touch area as large as the bubble's picture.
        var collider = new BoxCollider { Size = BubbleSize / Screen.PixelsPerUnit };
        var button = new PopAndShrinkButton { Sound = UiSounds.Press };
        var container = new Node("Container")
        {
            LocalPosition = new(0, TipHeight, 0),
            Children =
            {
                new Node("Button", button, collider, new SpriteRenderer { Sprite = DrawBubble(), Order = PathOrder.Bubble })
                {
                    LocalPosition = BubbleMiddle,
                    Children =
                    {
                        new Node("Picture", picture),
                        new Node("Icon", icon) { LocalPosition = new(1.02f, -1.02f, 0) },
                    },
                },
            },
        };
        return new Node("Bubble", new ActivityThumbnail
        {
            ThumbnailRenderer = picture,
            ActionIconRenderer = icon,
            ThumbnailContainer = container,
            Collider = collider,
            Button = button,
        })
        {
            Children = { container },
        };
    }

    /// <summary>
    /// Handed to Prizes as a template, so it must share nothing between calls: each chest needs its
    /// own skeleton, collider, light and words.
    /// </summary>
    public static Node Chest()
    {
        var anim = new Skeleton { Data = Figures.Of(Figures.Chest), Order = PathOrder.Chest };
        var collider = new BoxCollider { Size = new(2.3f, 2.2f), Offset = new(0, 0.45f) };
        var spawn = new Node("Prizes") { LocalPosition = new(0, 1, 0) };
        var (breath, light, call) = (new TapMe(), new TreasureLight(), new CallPill { Key = "path_open_chest" });
        return new Node("Chest", new Chest { Anim = anim, Collider = collider, ItemSpawnPoint = spawn, TapMe = breath, Light = light, Words = call }, collider, breath, light)
        {
            Children = { new Node("Figure", anim) { LocalPosition = new(0, -0.55f, 0) }, spawn, new Node("Call", call) { LocalPosition = new(0, 2.2f, 0) } },
        };
    }

    /// <summary>Where a chest will drop: a promise of tickets.</summary>
    public static Node PrizePlace() => new("Prize place", new SpriteRenderer { Sprite = DrawPrizePlace(), Order = PathOrder.Places })
    {
        LocalPosition = new(0, -0.06f, 0),
        Children = { new Node("Ticket", new WorldPicture { Address = "art_ticket", Width = 84, Order = PathOrder.Places + 1, Alpha = 0.9f }) { Angle = 8, LocalPosition = new(0, 0.04f, 0) } },
    };

    public static Node Portal()
    {
        var anim = new Skeleton { Data = Figures.Of(Figures.Portal), Order = PathOrder.Portal };
        // Reaches from 0.2 below the node to 3.8 above it (1.8 minus and plus half of 4), which
        // starts level with the figure at -0.2.
        var collider = new BoxCollider { Size = new(2.8f, 4), Offset = new(0, 1.8f) };
        var target = new Node("Into") { LocalPosition = new(0, 0.9f, 0) };
        return new Node("Portal", new Portal { Anim = anim, Collider = collider, JumpTarget = target }, collider)
        {
            Children = { new Node("Figure", anim) { LocalPosition = new(0, -0.2f, 0) }, target },
        };
    }

    /// <summary>
    /// The collider's offset of 1.3 is half its height of 2.6, so its lower edge lies on the given
    /// place, which is in world units.
    /// </summary>
    public static Node ComingSoonSign(Vector3 place) =>
        new("Coming soon", new ComingSoonSignController { AudioAssetName = "voice_new_world_soon" }, new BoxCollider { Size = new(2.4f, 2.6f), Offset = new(0, 1.3f) })
        {
            LocalPosition = place,
            Children =
            {
                new Node("Board", new SpriteRenderer { Sprite = DrawBoard(), Order = PathOrder.Portal }),
                new Node("World", new WorldPicture { Address = "emoji_world-map", Width = 130, Order = PathOrder.Portal + 1 }) { LocalPosition = new(0, 1.78f, 0) },
            },
        };

    /// <summary>Its tip points down at the place.</summary>
    private static Sprite DrawBubble() => Sprite.Draw(BubbleSize.X, BubbleSize.Y, static pen =>
    {
        // The button sits BubbleMiddle.X right of its container, so the tip moves left of the
        // picture's middle by the same length and stays above the place. At 100 pixels a unit, for
        // example, it would be drawn at 120 - 30 = 90.
        Bubble.Draw(pen, BubbleSize, (BubbleSize.X / 2) - (BubbleMiddle.X * Screen.PixelsPerUnit));
        // An inset of 14 on each side leaves 212 of 240 pixels. The corner shrinks by the same 14,
        // which keeps the rim evenly wide around the bends.
        pen.Fill(Outline.Box(new(14, 14, BubbleSize.X - 28, BubbleSize.Y - 28), Corner.Bubble - 14), Palette.TintSky);
    });

    private static Sprite DrawPrizePlace() => Sprite.Draw(200, 150, static pen =>
    {
        // The lip has the size of the disc but lies 16 pixels lower. It is filled first, so only
        // its lower edge shows, as the thickness of the disc.
        var (disc, lip) = (Outline.Ellipse(new(24, 10, 152, 100)), Outline.Ellipse(new(24, 26, 152, 100)));
        pen.Fill(lip, Palette.LockLip);
        pen.Fill(disc, Palette.Lock);
        pen.Stroke(Outline.Ellipse(new(36, 20, 128, 80)), Colour.White.WithAlpha(0.55f), 7);
    });

    private static Sprite DrawBoard() => Sprite.Draw(
        260,
        270,
        static pen =>
        {
            var board = Outline.Box(new(10, 10, 240, 160), Corner.Card);
            // The post comes first, because the board, which ends at 170, must cover its top from
            // 120 on. Its middle, 112 + 18 = 130, is that of the 260 wide picture.
            pen.Fill(Outline.Box(new(112, 120, 36, 148), 12), Colour.Hex("#B9773F"));
            Shadow.Card.Draw(pen, board);
            pen.Fill(board, Colour.Hex("#E8AC6C"));
            pen.Fill(Outline.Box(new(24, 24, 212, 132), Corner.Chip), Colour.Hex("#F7C98F"));
        },
        new(0.5f, 0));
}
