using App.Activities.Puzzles;
using App.Puzzles.Scripts.Core;
using App.Puzzles.Scripts.Gameplay;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Puzzles.Scripts.Audio;

/// <summary>Lets pieces say what they are: in the hand, in their place, and whenever they are tapped.</summary>
public sealed class PuzzleAudioControl(PuzzleGameDataModel gameData, PuzzleGameAssetPreloader assetPreloader)
{
    public event Action<AudioClip>? OnPieceSounds;
    public event Action<AudioClip>? OnGameEnded;

    /// <summary>The child hears how it goes, which no tap should cut short.</summary>
    public Func<bool> IsTold { get; init; } = static () => false;

    public void Initialize()
    {
        gameData.OnPiecePickedUp += OnPiecePickedUpHandler;
        gameData.OnPiecePlaceSuccess += Say;
        gameData.OnPieceClicked += OnPieceClickedHandler;
    }

    public void GameEndedHandler()
    {
        if (assetPreloader.CompleteAudioClip is { } clip)
        {
            OnGameEnded?.Invoke(clip);
        }
    }

    public void Clean() => (OnPieceSounds, OnGameEnded) = (null, null);

    private void OnPiecePickedUpHandler(PieceData piece) => Say(piece);

    private void OnPieceClickedHandler(PieceData piece)
    {
        if (IsTold() || assetPreloader.PuzzlePiecesSfXs[piece.Id - 1] is null)
        {
            UiSounds.Play(PuzzleSounds.PickUp); // Some pieces of a jigsaw show nothing that has a name.
        }
        else
        {
            Say(piece);
        }
    }

    private void Say(PieceData piece)
    {
        if (assetPreloader.PuzzlePiecesSfXs[piece.Id - 1] is { } clip)
        {
            OnPieceSounds?.Invoke(clip);
        }
    }
}
