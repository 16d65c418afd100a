/*
 * Drags one piece that can be scrolled into reach to its place, and reports whether it really got
 * hold of one.
 */
using App.Activities.Puzzles.Drawer;
using App.Activities.Puzzles.Play;
using Kivo.Tests.Play;
using Zerin.Engine;

namespace Kivo.Tests.Puzzles;

internal sealed class PuzzleSkill : ISkill
{
    public bool Use(GameDriver game)
    {
        if (Scene.FindAll<DrawerPiece>().FirstOrDefault(piece => piece.Node.ActiveInTree && game.ScrollTo(piece.Node)) is not { } piece)
        {
            return false;
        }

        PuzzleChild.PickUp(game, piece);
        var hasIt = Scene.FindAll<HeldPiece>().Any();
        if (hasIt)
        {
            game.Move(PuzzleChild.PlaceOfPieceInHand(game));
        }

        // Lets go in either case, so that no finger stays down.
        game.Release();
        return hasIt;
    }
}
