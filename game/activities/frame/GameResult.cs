namespace App.Activities.Frame;

/// <summary>How a game went that was played to its end.</summary>
/// <param name="Score">From 0 to 1.</param>
public readonly record struct GameResult(int Stars, float Score)
{
    /// <summary>No second try takes a star away.</summary>
    public static GameResult? Better(GameResult? earlier, GameResult? later) =>
        earlier is not { } had || (later is { } now && (now.Stars, now.Score).CompareTo((had.Stars, had.Score)) > 0) ? later : earlier;
}
