using App.Puzzles.Scripts.Core;
using App.Puzzles.Scripts.Interfaces;
using App.Puzzles.Scripts.Views;

namespace App.Puzzles.Scripts.States;

/// <summary>The drawer is open and its pieces can be taken.</summary>
public sealed class PuzzleGamePlayState(PuzzleGameUiModel gameUi, DrawerViewController drawerViewController) : IGameState
{
    public void ChangeTo() { }

    public void ChangeFrom()
    {
        gameUi.OpenDrawer();
        drawerViewController.SetPiecesIsSelectable(true);
        drawerViewController.IsPause = false;
    }

    public void Update(float deltaTime) { }
}
