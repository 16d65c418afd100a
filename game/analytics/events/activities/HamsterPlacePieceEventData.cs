/*
 * Describes one piece put on the board of a hamster maze, with the piece and its position, under
 * JSON keys set by JsonProperty.
 */
using Newtonsoft.Json;

namespace Analytics.Scripts.Events.Activities;

public readonly record struct HamsterPlacePieceEventData(
    [property: JsonProperty("maze_uuid")] string? MazeUuid,
    [property: JsonProperty("piece_id")] int PieceId,
    [property: JsonProperty("piece_name")] string? PieceName,
    [property: JsonProperty("piece_color")] string? PieceColor,
    [property: JsonProperty("x_position")] int XPosition,
    [property: JsonProperty("y_position")] int YPosition)
{
    public const string EventName = "hamster.piece.place";

    /// <summary>
    /// Replaces the text a record struct would generate, and puts the event name first; the JSON
    /// doesn't depend on it.
    /// </summary>
    public override string ToString() =>
        $"{EventName}: \nMazeUuid: {MazeUuid}, \nPieceId: {PieceId}, \nPieceName: {PieceName}, " +
        $"\nPieceColor: {PieceColor}, \nX: {XPosition}, Y: {YPosition}";
}
