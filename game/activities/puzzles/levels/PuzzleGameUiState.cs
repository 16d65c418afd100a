using Zerin.State;

namespace App.Puzzles.Scripts.Core;

public sealed class PuzzleGameUiState : State
{
    public int CurrentLevel { get; set; } = 1;
}
