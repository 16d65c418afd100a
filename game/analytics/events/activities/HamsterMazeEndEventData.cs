/*
 * Tells which maze ended and whether it was solved; an unsolved end uses the same event with
 * Solved false.
 */
using Newtonsoft.Json;

namespace Analytics.Scripts.Events.Activities;

public readonly record struct HamsterMazeEndEventData(
    [property: JsonProperty("maze_uuid")] string? MazeUuid,
    [property: JsonProperty("solved")] bool Solved)
{
    public const string EventName = "hamster.maze.end";

    public override string ToString() => $"{EventName}: \nMazeUuid: {MazeUuid}, Solved: {Solved}";
}
