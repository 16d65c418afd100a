using App.Puzzles.Scripts.Data;
using App.Puzzles.Scripts.Gameplay;
using Zerin.State;

namespace App.Puzzles.Scripts.Core;

public sealed class PuzzleGameDataState : State
{
    private static readonly float[] DropThresholds = [900, 500, 100];

    public BoardData[] BoardDatas { get; set; } = [];

    public GameData GameData { get; set; } = new(1, DropThresholds);

    public Mode GameMode { get; set; }

    public string BackgroundMusicPath { get; set; } = "";

    public string CompletionAudioPath { get; set; } = "";

    /// <summary>Place in <see cref="BoardDatas"/>.</summary>
    public int CurrentLevel { get; set; } = 1;

    /// <summary>How much the board's picture is enlarged on the screen.</summary>
    public float GameScaler { get; set; } = 1;

    public string CompletedImagePath { get; set; } = "";

    public bool IsGameOver { get; set; }

    public void Initialize(PuzzleData data)
    {
        GameMode = data.GameMode;
        BoardDatas = data.Boards;
        // Not the level that is played: the first round of a cutout puzzle is a little stricter than its replays.
        GameData = new(1, DropThresholds);
        CurrentLevel = FirstLevel(data.GameMode, data.Boards.Length);
        BackgroundMusicPath = data.BackgroundMusicPath;
        CompletedImagePath = data.CompletedImagePath;
        CompletionAudioPath = data.PuzzleCompletionAudioPath;
        IsGameOver = false;
    }

    public void Reset() => BoardDatas = [];

    /// <summary>A jigsaw begins in the middle, as far as it has that many boards.</summary>
    public static int FirstLevel(Mode mode, int boardCount) => mode == Mode.Jigsaw ? Math.Clamp(boardCount - 1, 0, 1) : 0;
}
