using App.Activities.Puzzles.Board;
using App.Activities.Puzzles.Drawer;
using Kivo.Tests.Play;
using Zerin.Engine;

namespace Kivo.Tests.Puzzles;

internal sealed class PuzzleSkill : ISkill
{
    public bool Use(GameDriver game)
    {
        if (Scene.FindAll<DrawerPiece>().FirstOrDefault(static piece => piece.Node.ActiveInTree) is not { } piece)
        {
            return false;
        }

        PuzzleChild.PickUp(game, piece);
        if (Scene.FindAll<PlaceLight>().Any())
        {
            game.Move(PuzzleChild.PlaceOfPieceInHand(game));
        }

        game.Release();
        return true;
    }
}
