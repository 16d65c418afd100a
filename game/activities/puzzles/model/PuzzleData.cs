using App.Puzzles.Scripts.Core;
using App.Puzzles.Scripts.Gameplay;

namespace App.Puzzles.Scripts.Data;

/// <summary>A whole puzzle, as the activity hands it to the game.</summary>
public sealed record PuzzleData
{
    public Mode GameMode { get; init; }

    public int ActivityId { get; init; }

    public string ActivityType { get; init; } = "";

    public int Version { get; init; }

    /// <summary>Heard when a board is finished; may be empty.</summary>
    public string PuzzleCompletionAudioPath { get; init; } = "";

    public string BackgroundMusicPath { get; init; } = "";

    /// <summary>One for each level, the easiest first.</summary>
    public BoardData[] Boards { get; init; } = [];

    /// <summary>Shown when a jigsaw is finished; empty for a cutout puzzle.</summary>
    public string CompletedImagePath { get; init; } = "";

    public int StarsEarned { get; init; }

    /// <summary>The name of this puzzle in events.</summary>
    public string ActivityLabel => string.IsNullOrEmpty(PuzzleCompletionAudioPath)
        ? Boards[0].BoardImagePath
        : PuzzleGameAssetPreloader.FileNameFromPath(PuzzleCompletionAudioPath);

    public string ActivityGameType => GameMode == Mode.Cutout ? "Cutout_Puzzle" : "Jigsaw_Puzzle";
}
