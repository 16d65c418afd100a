/*
 * Registers a build function for each of the four things a puzzle instantiates repeatedly, under
 * the addresses that PuzzleGameAssetPreloader declares. Register passes the functions on without
 * calling them, so each runs only when its NodeTemplate asks for a node. The components chosen
 * here are a contract: DefaultViewController, for instance, needs a DraggableData, a BoxCollider
 * and a PointerInputHandler on a placed piece.
 */
using App.Activities.Puzzles.Drawer;
using App.Activities.Puzzles.Play;
using App.Puzzles.Scripts.Core;
using App.Puzzles.Scripts.Gameplay;
using App.Puzzles.Scripts.Input;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Activities.Puzzles;

/// <summary>What a puzzle makes many times: boards and pieces.</summary>
internal static class PuzzleTemplates
{
    private const float DrawerPieceSize = 170;

    private const float DrawerShadowAlpha = 0.5f;
    private const float DrawerShadowDrop = 8;

    public static void Register()
    {
        Add(PuzzleGameAssetPreloader.BOARD_PREFAB_ADDRESS, static () => new Node("Board", new SpriteRenderer()));
        Add(PuzzleGameAssetPreloader.PIECE_PREFAB_ADDRESS, static () =>
            new Node("PlacedPiece", new SpriteRenderer(), new BoxCollider(), new DraggableData(), new PointerInputHandler()));
        Add(PuzzleGameAssetPreloader.DRAGGABLE_ADDRESS, MakeHeldPiece);
        Add(PuzzleGameAssetPreloader.DRAWER_DRAGGABLE_ADDRESS, MakeDrawerPiece);
    }

    private static void Add(string address, Func<Node> build) => Assets.Register(address, new NodeTemplate(address, build));

    private static Node MakeHeldPiece()
    {
        // Both renderers share one layer, so the higher order is what keeps the picture in front
        // of its shadow.
        var shadow = new SpriteRenderer { SortingLayer = Layers.Foreground };
        var piece = new SpriteRenderer { SortingLayer = Layers.Foreground, Order = 1 };
        var body = new Node("Body") { Children = { new Node("Shadow", shadow), new Node("Piece", piece) } };
        return new Node("Draggable", new HeldPiece { Body = body, Renderer = piece, Shadow = shadow }) { Children = { body } };
    }

    private static UiNode MakeDrawerPiece()
    {
        // The shadow ignores the pointer, so a touch beside the picture is not caught by it.
        var (picture, shadow) = (new Image(), new Image { TakesPointer = false, Alpha = DrawerShadowAlpha });
        // One instance serves as the node's component and as DrawerPiece.Data, so an id set
        // through either is seen by both.
        var data = new DraggableData();
        var box = new UiNode("Box")
        {
            Children =
            {
                new UiNode("Shadow", shadow) { Anchors = Anchors.Fill, At = new(0, -DrawerShadowDrop) },
                new UiNode("Picture", picture) { Anchors = Anchors.Fill },
            },
        };
        var piece = new DrawerPiece { Data = data, Box = box, Picture = picture, Shadow = shadow };
        return new UiNode("DrawerPiece", data, piece, new PointerInputHandler()) { Size = new(DrawerPieceSize), Children = { box } };
    }
}
