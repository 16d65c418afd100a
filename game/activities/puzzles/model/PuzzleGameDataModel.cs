using System.Numerics;
using App.Puzzles.Scripts.Data;
using App.Puzzles.Scripts.Gameplay;
using Zerin.Engine;
using Zerin.State;

namespace App.Puzzles.Scripts.Core;

/// <summary>What has been placed where, and when a board is finished. It knows nothing of how that looks.</summary>
public sealed class PuzzleGameDataModel() : Model<PuzzleGameDataState>(new())
{
    public event Action<PieceData>? OnPiecePlaceSuccess;
    public event Action<PieceData>? OnPiecePlaceFailure;
    public event Action<PieceData>? OnPiecePickedUp;
    public event Action<PieceData>? OnPieceClicked;
    public event Action? OnGameEnded;

    public BoardData[] BoardDatas => State.BoardDatas;

    public Mode GameMode => State.GameMode;

    public string BackgroundMusicPath => State.BackgroundMusicPath;

    public string CompletionAudioPath => State.CompletionAudioPath;

    public string CompletedImagePath => State.CompletedImagePath;

    public bool IsGameOver => State.IsGameOver;

    /// <summary>The level on which a puzzle begins, also when it is played again.</summary>
    public int FirstLevel => PuzzleGameDataState.FirstLevel(GameMode, BoardDatas.Length);

    public int CurrentLevel
    {
        get => State.CurrentLevel;
        set => State.CurrentLevel = value;
    }

    public float GameScaler
    {
        get => State.GameScaler;
        set => State.GameScaler = value;
    }

    /// <summary>A copy. Changes go through <see cref="BoardDatas"/>.</summary>
    public BoardData CurrentBoard => BoardDatas[CurrentLevel];

    public static bool TestPiece(Vector2 pointToTest, Vector2 testPoint, GameData gameData)
    {
        var level = Math.Min(gameData.DifficultyLevel, gameData.DropThresholds.Length - 1);
        return Vector2.Distance(pointToTest, testPoint) < gameData.DropThresholds[level];
    }

    public void LoadPuzzleData(PuzzleData data) => State.Initialize(data);

    public void PickUpPiece(int pieceId) => Tell(OnPiecePickedUp, pieceId);

    public void ClickPiece(int pieceId) => Tell(OnPieceClicked, pieceId);

    /// <summary>Whether a piece would stay where it is dropped.</summary>
    public bool Fits(Vector2 atPosition, PieceData piece) =>
        !CurrentBoard.Pieces[piece.Id - 1].Locked && TestPiece(atPosition, piece.Coordinates, State.GameData);

    /// <summary>Drops a piece at a point of the screen. True when it is near enough to its place.</summary>
    public bool PlacePiece(Vector2 atPosition, PieceData piece)
    {
        if (!Fits(atPosition, piece))
        {
            OnPiecePlaceFailure?.Invoke(piece);
            return false;
        }

        ref var board = ref BoardDatas[CurrentLevel];
        board.LockPiece(piece.Id);
        board.PlacedPieces++;
        OnPiecePlaceSuccess?.Invoke(piece);
        return true;
    }

    public void CheckIfCurrentLevelComplete()
    {
        if (CurrentBoard.PlacedPieces == CurrentBoard.PieceCount)
        {
            State.IsGameOver = true;
            OnGameEnded?.Invoke();
        }
    }

    public PieceData? GetPieceById(int id)
    {
        foreach (var piece in CurrentBoard.Pieces)
        {
            if (piece.Id == id)
            {
                return piece;
            }
        }

        return null;
    }

    /// <summary>
    /// Leaves the current board. What was begun is there again later; a finished one begins anew. The same level only counts
    /// when it is finished.
    /// </summary>
    public void SwitchLevel(int targetLevel)
    {
        if (targetLevel < 0 || targetLevel >= BoardDatas.Length)
        {
            Log.Error("targetLevel Set is out of range");
            return;
        }

        if (IsGameOver || targetLevel != CurrentLevel)
        {
            if (IsGameOver)
            {
                ResetOldBoardData();
            }

            State.IsGameOver = false;
            CurrentLevel = targetLevel;
            State.GameData = State.GameData with { DifficultyLevel = targetLevel };
        }
    }

    public void ResetOldBoardData() => ResetBoard(CurrentLevel);

    public void ResetBoard(int level)
    {
        ref var board = ref BoardDatas[level];
        board.PlacedPieces = 0;
        for (var i = 0; i < board.Pieces.Length; i++)
        {
            board.Pieces[i].Locked = false;
        }
    }

    public void Clean()
    {
        State.Reset();
        (OnPiecePlaceSuccess, OnPiecePlaceFailure, OnPiecePickedUp, OnPieceClicked, OnGameEnded) = (null, null, null, null, null);
    }

    private void Tell(Action<PieceData>? listeners, int pieceId)
    {
        if (GetPieceById(pieceId) is { } piece)
        {
            listeners?.Invoke(piece);
        }
    }
}
