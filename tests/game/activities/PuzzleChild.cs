/*
 * Shared moves for the puzzle tests, built on one another: PickUp takes a piece out of the drawer,
 * Place also carries it to the PlaceLight, FinishBoard does so until the drawer is empty, and
 * PlayToTheEnd goes on to the prizes. The drawer has to be open first, which FinishBoard waits for
 * itself.
 */
using App.Activities.Puzzles.Board;
using App.Activities.Puzzles.Drawer;
using App.Puzzles.Scripts.Views;
using Zerin.Engine;

namespace Kivo.Tests.Puzzles;

/// <summary>Plays puzzles as a child does: drags each piece to where its place lights up.</summary>
internal static class PuzzleChild
{
    public static void PlayToTheEnd(GameHarness game)
    {
        FinishBoard(game);
        game.Click("Check");
        game.TakeStarsAndTickets();
    }

    public static void FinishBoard(GameDriver game)
    {
        WaitForDrawer(game);
        // The condition does the work: each time it is asked it places the first piece left, and
        // it holds once there is none.
        game.RunUntil(
            () =>
            {
                if (PiecesLeft(game) is not [var next, ..])
                {
                    return true;
                }

                Place(game, next);
                game.Run(seconds: 0.4);
                return false;
            },
            60,
            "the last piece in its place");
    }

    /// <summary>Until the lid of the drawer has moved aside.</summary>
    public static void WaitForDrawer(GameDriver game)
    {
        game.RunUntil(static () => Scene.FindAll<DrawerPiece>().Any(), 20, "pieces in the drawer");
        game.Run(seconds: 3);
    }

    /// <summary>
    /// A snapshot, to be asked for again after a piece has moved.
    /// </summary>
    public static IReadOnlyList<DrawerPiece> PiecesLeft(GameDriver game) =>
        [.. game.Find<DrawerViewController>().Content.Children.Select(static piece => piece.Need<DrawerPiece>())];

    public static void Place(GameDriver game, DrawerPiece piece)
    {
        PickUp(game, piece);
        var place = PlaceOfPieceInHand(game);
        game.Move(place);
        game.Release(place);
    }

    public static void PickUp(GameDriver game, DrawerPiece piece)
    {
        game.Press(piece.Middle);
        // Pulls sideways out of the drawer, since a move up or down scrolls it.
        game.Move(piece.Middle - new System.Numerics.Vector2(40, 0));
    }

    /// <summary>
    /// Ask while a piece is held, as the light shows the place of that one.
    /// </summary>
    public static System.Numerics.Vector2 PlaceOfPieceInHand(GameDriver game) =>
        Camera.Main.WorldToScreen(game.Find<PlaceLight>().Node.Position);
}
