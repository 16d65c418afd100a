using System.Numerics;
using Zerin.Bookplayer.V1;
using Zerin.Engine;

namespace App.Activities.Books.Model;

/// <summary>
/// The book as a thing: boards, paper, and a side for every picture. The fold lies at 0, a page reaches from there to the left
/// or to the right.
/// </summary>
public static class BookModelTemplate
{
    /// <summary>Above the flat pages.</summary>
    public const int LeafOrder = 60;

    private const int BoardOrder = 0;
    private const int CoverPageOrder = 10;
    private const int PageOrder = 20;
    private const int ShadowOrder = 50;
    private const int ClosedOrder = 62;

    // Room for the boards, and a little table above and below.
    private const float RoomAround = 1.0385f;

    // How much of a page lies in the shadow of the fold.
    private const float FoldReach = 0.16f;

    /// <summary>In units of the model.</summary>
    public static readonly Vector2 PageSize = new(3.8f, 5.2f);

    public static Vector2 PagePixels => PageSize * Screen.PixelsPerUnit;

    public static Node Build()
    {
        var extent = new BookExtent { Size = PageSize * new Vector2(2 * RoomAround, RoomAround) };
        var camera = new BookCamera();
        var prints = new BookPrints();
        return new Node("ECSBook_animated", prints)
        {
            Children =
            {
                new Node("BookModel")
                {
                    Children =
                    {
                        MakeCover("CoverModel_initial", MakeBoards(prints.Board), static mesh => new FlatPages
                        {
                            Mesh = mesh, Pages = [(4, false)], Order = ClosedOrder, Clips = Clip("CoverInitial"),
                        }),
                        MakeCover("CoverModel_open", MakeBoards(prints.Board), static mesh => new TurningLeaf
                        {
                            Mesh = mesh, FirstSlot = 4, LastSlot = 3, Clips = Clip("CoverFront"),
                        }),
                        MakeCover("CoverModel_default", MakeBoards(prints.BothBoards), static mesh => new FlatPages
                        {
                            Mesh = mesh, Pages = [(3, true), (0, false)], Order = CoverPageOrder,
                        }),
                        MakeCover("CoverModel_close", MakeBoards(prints.Board, isLeft: true), static mesh => new TurningLeaf
                        {
                            Mesh = mesh, FirstSlot = 0, LastSlot = 1, Clips = Clip("CoverBack"),
                        }),
                        MakeCover("CoverModel_closed", MakeBoards(prints.Board, isLeft: true), static mesh => new FlatPages
                        {
                            Mesh = mesh, Pages = [(1, true)], Order = ClosedOrder, Clips = Clip("BookFinishClose"),
                        }),
                        MakeStaticPage("PageStaticLeftModel", "PageStaticL_Model", isLeft: true),
                        MakeStaticPage("PageStaticRightModel", "PageStaticR_Model", isLeft: false),
                        MakeTurnShadow(prints),
                        MakeTurningPage(),
                        new Node("BookReferenceScale", extent),
                    },
                },
                new Node("BookRender")
                {
                    Children =
                    {
                        MakeSide(prints, "CoverLeft", hasShadow: false),
                        MakeSide(prints, "InsideCoverLeft", foldAt: 1),
                        MakeSide(prints, "PageStaticLeft", foldAt: 1),
                        MakeSide(prints, "PageAnimatedLeft", foldAt: 0),
                        MakeSide(prints, "PageStaticRight", foldAt: 0),
                        MakeSide(prints, "PageAnimatedRight", foldAt: 1),
                        MakeSide(prints, "InsideCoverRight", foldAt: 0),
                        MakeSide(prints, "CoverRight", hasShadow: false),
                    },
                },
                new Node("BookMainCamera", camera, new BookPinchZoom { Camera = camera, Extent = extent }),
            },
        };
    }

    private static Dictionary<string, float> Clip(string name) => new() { [name] = 1 };

    private static SpriteRenderer MakeBoards(Sprite sprite, bool isLeft = false) =>
        new() { Order = BoardOrder, Sprite = sprite, Size = BookPrints.SizeOf(sprite), FlipX = isLeft };

    private static Node MakeCover(string name, SpriteRenderer boards, Func<BookMesh, BookPart> makePart)
    {
        var mesh = new BookMesh();
        return new Node(name, makePart(mesh)) { Active = false, Children = { new Node("Boards", boards), new Node("NewCover_Mesh", mesh) } };
    }

    private static Node MakeStaticPage(string name, string meshName, bool isLeft)
    {
        var mesh = new BookMesh();
        return new Node(name, new FlatPages { Mesh = mesh, Pages = [(1, isLeft)], Order = PageOrder }) { Active = false, Children = { new Node(meshName, mesh) } };
    }

    private static Node MakeTurningPage()
    {
        var mesh = new BookMesh();
        var leaf = new TurningLeaf { Mesh = mesh, FirstSlot = 1, LastSlot = 2, Softness = 0.45f, Clips = Clip("Take_001") };
        return new Node("PageAnimatedModel", leaf) { Active = false, Children = { new Node("PageAnim_model", mesh) } };
    }

    private static Node MakeTurnShadow(BookPrints prints)
    {
        var shade = new SpriteRenderer { Order = ShadowOrder, Sprite = prints.TurnShade, Size = PageSize };
        return new Node("PageShadowModel", shade, new TurnShadow { Shade = shade, Clips = Clip("ShadowFoward") }) { Active = false };
    }

    /// <param name="foldAt">0 when the fold is at its left edge, 1 at its right one.</param>
    private static Node MakeSide(BookPrints prints, string name, int foldAt = 0, bool hasShadow = true)
    {
        var container = new Node($"{name}Container", new SpriteRenderer { Order = -1, Sprite = prints.Paper, Size = PageSize });
        var shadow = new Node("Shadow") { Active = false };
        if (hasShadow)
        {
            var shade = new SpriteRenderer { Order = 100, Sprite = prints.FoldShade, Size = PageSize * new Vector2(FoldReach, 1), FlipX = foldAt == 1 };
            shadow.Children.Add(new Node("Fold", shade) { LocalPosition = new(foldAt * PageSize.X, -PageSize.Y / 2, 0) });
        }

        var group = new SortingGroup();
        return new Node($"{name}Canvas", group)
        {
            Children = { container, shadow, new Node("RenderTextureCamera", new PageSide { Container = container, Shadow = shadow, Group = group }) },
        };
    }
}
