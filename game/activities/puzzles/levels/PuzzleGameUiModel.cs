using App.Puzzles.Scripts.Data;
using App.Puzzles.Scripts.Gameplay;
using Zerin.State;

namespace App.Puzzles.Scripts.Core;

/// <summary>Turns taps on the controls around the board into what the game does.</summary>
public sealed class PuzzleGameUiModel(PuzzleGameDataModel dataModel, PuzzleGameUiController uiController)
    : Model<PuzzleGameUiState>(new())
{
    private const float WaitingAlpha = 0.4f;

    /// <summary>Another level, or the finished one again.</summary>
    public event Action<int>? OnLevelSwitched;
    public event Action? OnDrawerClosed;
    public event Action? OnCheckPressed;

    /// <summary>The child thinks about another level.</summary>
    public event Action? OnPlayerSwitchLevel;

    /// <summary>It stays with this one.</summary>
    public event Action? OnGameResumed;

    public void Initialize()
    {
        var levels = dataModel.GameMode == Mode.Jigsaw ? dataModel.BoardDatas.Length : 0;
        uiController.SetLevelSelectorActive(levels > 1);
        if (levels > 1)
        {
            uiController.MainButton.Clicked += () => OnPlayerSwitchLevel?.Invoke();
            for (var i = 0; i < uiController.LevelButtons.Count; i++)
            {
                var level = i;
                uiController.LevelButtons[i].Clicked += () => SwitchLevel(level);
            }
        }

        // Whoever takes a piece meanwhile stays with this board.
        dataModel.OnPiecePickedUp += _ => uiController.StayWithLevel();
        dataModel.OnPieceClicked += _ => uiController.StayWithLevel();
        uiController.CheckButton.Clicked += () => OnCheckPressed?.Invoke();
        OnLevelSwitched += LevelSwitchedHandler;
        State.CurrentLevel = dataModel.CurrentLevel;
        uiController.Initialize(this, levels);
        uiController.UpdateMainButtonSprite(State.CurrentLevel);
        SetCheckMark(isReady: false);
    }

    /// <summary>Play goes on, so that a level can be chosen again.</summary>
    public void OpenDrawer()
    {
        uiController.OpenDrawer();
        uiController.SetMainButtonEnabled(true);
    }

    public void CloseDrawer() => uiController.CloseDrawer();

    /// <summary>Told by the drawer's lid.</summary>
    public void TellDrawerClosed() => OnDrawerClosed?.Invoke();

    public void SwitchLevel(int targetLevel)
    {
        if (targetLevel != State.CurrentLevel || dataModel.IsGameOver)
        {
            OnLevelSwitched?.Invoke(targetLevel);
        }
        else
        {
            OnGameResumed?.Invoke();
        }
    }

    public void LevelSwitchedHandler(int targetLevel)
    {
        State.CurrentLevel = targetLevel;
        // A second switch would meet the first one half done.
        uiController.SetMainButtonEnabled(false);
        CloseDrawer();
        SetCheckMark(isReady: false);
    }

    public void GameEndedHandler()
    {
        SetCheckMark(isReady: true);
        uiController.SetMainButtonEnabled(true);
        uiController.Celebrate();
    }

    public void ReplayStartedHandler()
    {
        State.CurrentLevel = dataModel.FirstLevel;
        uiController.ShrinkLevelSelect(State.CurrentLevel); // The child may have left it open.
        SetCheckMark(isReady: false);
    }

    public void Clean() =>
        (OnLevelSwitched, OnDrawerClosed, OnCheckPressed, OnPlayerSwitchLevel, OnGameResumed) = (null, null, null, null, null);

    private void SetCheckMark(bool isReady)
    {
        uiController.SetCheckMarkAlpha(isReady ? 1 : WaitingAlpha);
        uiController.SetCheckMarkActive(isReady);
    }
}
