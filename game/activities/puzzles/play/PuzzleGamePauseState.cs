using App.Puzzles.Scripts.Interfaces;
using App.Puzzles.Scripts.Views;

namespace App.Puzzles.Scripts.States;

/// <summary>No piece can be taken: a level is being chosen, or the board is finished.</summary>
public sealed class PuzzleGamePauseState(DrawerViewController drawerViewController) : IGameState
{
    public void ChangeTo() { }

    public void ChangeFrom()
    {
        drawerViewController.SetPiecesIsSelectable(false);
        drawerViewController.IsPause = true;
    }

    public void Update(float deltaTime) { }
}
