using App.Puzzles.Scripts.Audio;
using App.Puzzles.Scripts.Data;
using App.Puzzles.Scripts.Interfaces;
using App.Puzzles.Scripts.States;
using App.Puzzles.Scripts.Views;

namespace App.Puzzles.Scripts.Core;

/// <summary>Leads through the game: playing, choosing a level, the end of a board, playing it again.</summary>
/// <param name="defaultViewController">The board.</param>
/// <param name="drawerViewController">The pieces that are left.</param>
/// <param name="run">Starts a flow of the activity, which ends the activity when it fails.</param>
public sealed class PuzzleGameMain(
    DefaultViewController defaultViewController, DrawerViewController drawerViewController, PuzzleAudioControl audioControl,
    Action<Func<CancellationToken, Task>> run)
{
#pragma warning disable CS8618 // Initialize is called before anything else.
    private PuzzleGameDataModel _gameData;
    private PuzzleGameUiModel _gameUi;
    private PuzzleGameAssetPreloader _assetPreloader;
#pragma warning restore CS8618
    private IGameState? _currentState;

    public void Initialize(PuzzleGameDataModel gameData, PuzzleGameUiModel gameUi, PuzzleGameAssetPreloader assetPreloader)
    {
        (_gameData, _gameUi, _assetPreloader) = (gameData, gameUi, assetPreloader);
        gameData.OnGameEnded += GameEndedHandler;
        gameUi.OnLevelSwitched += SwitchLevel;
        gameUi.OnDrawerClosed += DrawerCloseHandler;
        gameUi.OnGameResumed += StartGame;
    }

    public void StartGame() => ChangeState(new PuzzleGamePlayState(_gameUi, drawerViewController));

    public void ChangeState(IGameState newState)
    {
        _currentState?.ChangeTo();
        _currentState = newState;
        newState.ChangeFrom();
    }

    public void SwitchLevel(int targetLevel)
    {
        Pause();
        _gameData.SwitchLevel(targetLevel);
    }

    public void DrawerCloseHandler() => run(ShowNewLevel);

    public void GameEndedHandler()
    {
        _gameUi.GameEndedHandler();
        audioControl.GameEndedHandler();
        if (_gameData.GameMode == Mode.Jigsaw)
        {
            defaultViewController.GameEndedHandler();
        }
        else
        {
            defaultViewController.Dance();
        }

        Pause();
    }

    public void Replay()
    {
        _gameUi.ReplayStartedHandler();
        _gameData.ResetBoard(_gameData.FirstLevel); // Another level may have been finished meanwhile.
        _gameUi.SwitchLevel(_gameData.FirstLevel);
    }

    private void Pause() => ChangeState(new PuzzleGamePauseState(drawerViewController));

    private async Task ShowNewLevel(CancellationToken ct)
    {
        await _assetPreloader.LoadCurrentLevelBoardSprite().WaitAsync(ct);
        _assetPreloader.CleanPuzzlePiecesSprites();
        await _assetPreloader.LoadCurrentLevelPieceSprites().WaitAsync(ct);
        await _assetPreloader.LoadCurrentLevelAudios().WaitAsync(ct);
        defaultViewController.OnLevelSwitch();
        drawerViewController.OnLevelSwitch();
        defaultViewController.ShowPlacedPieces();
        StartGame();
    }
}
