/*
 * Brings the two response types, which share no base here, to one PuzzleData: each public overload
 * unpacks its response and hands the parts to the private Create. Boards go on through
 * BoardDataFactory and from there to PieceDataFactory.
 */
using App.Puzzles.Scripts.Data;
using App.Puzzles.Scripts.Gameplay;

namespace App.PuzzlesActivity.Scripts;

/// <summary>Turns the content of both kinds of puzzles into what the game plays with.</summary>
public sealed class PuzzleDataFactory(BoardDataFactory boardDataFactory)
{
    public PuzzleData CreatePuzzleData(LpPuzzle.GetPuzzleContentResponse response) => Create(
        response.ActivityId, response.ActivityType, response.Version, response.ActivityScoring, response.Game,
        response.Environment?.PuzzleCompletionAudioPath, response.Environment?.BackgroundMusicPath);

    public PuzzleData CreatePuzzleData(LpPuzzleJigsaw.GetPuzzleJigsawContentResponse response) => Create(
        response.ActivityId, response.ActivityType, response.Version, response.ActivityScoring, response.Game,
        response.Environment?.PuzzleCompletionAudioPath, response.Environment?.BackgroundMusicPath);

    public BoardData[] CreateAllBoardData(LpPuzzle.Game game) => [.. game.Boards.Select(boardDataFactory.CreateBoardData)];

    /// <summary>
    /// Needs at least one entry in StarsEarned and, for a jigsaw, at least one board, since both
    /// are read at index 0. Missing audio paths become empty strings, and a music path loses its
    /// outer slashes: "/a/b/" becomes "a/b".
    /// </summary>
    private PuzzleData Create(
        int id, string type, int version, LpActivityV2.ActivityScoring scoring, LpPuzzle.Game game, string? completionAudio, string? music)
    {
        // Any mode but Cutout is played as a jigsaw.
        var isCutout = game.Mode == LpPuzzle.Mode.Cutout;
        return new()
        {
            GameMode = isCutout ? Mode.Cutout : Mode.Jigsaw,
            ActivityId = id,
            ActivityType = type,
            Version = version,
            PuzzleCompletionAudioPath = completionAudio ?? "",
            BackgroundMusicPath = (music ?? "").Trim('/'),
            Boards = CreateAllBoardData(game),
            CompletedImagePath = isCutout ? "" : game.Boards[0].BoardImagePath,
            StarsEarned = scoring.StarsEarned[0].Stars,
        };
    }
}
