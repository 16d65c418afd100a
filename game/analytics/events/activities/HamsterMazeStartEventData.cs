/*
 * Gives a new maze's id and board size; LogHamsterMazeStart passes its boardWidth and boardHeight
 * in as Width and Height.
 */
using Newtonsoft.Json;

namespace Analytics.Scripts.Events.Activities;

public readonly record struct HamsterMazeStartEventData(
    [property: JsonProperty("maze_uuid")] string? MazeUuid,
    [property: JsonProperty("width")] int Width,
    [property: JsonProperty("height")] int Height)
{
    public const string EventName = "hamster.maze.start";

    public override string ToString() => $"{EventName}: \nMazeUuid: {MazeUuid} \nWidth: {Width}\nHeight: {Height}";
}
