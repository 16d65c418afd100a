using Newtonsoft.Json;

namespace ContentPack.Puzzles;

/// <summary>An entry of puzzles/puzzles.json.</summary>
[JsonObject(ItemRequired = Required.Always)]
public sealed record Puzzle
{
    public required int Id { get; init; }
    public required string Title { get; init; }

    /// <summary>The file in scenes/ that is cut into pieces.</summary>
    public required string Scene { get; init; }

    /// <summary>A jigsaw is cut into tabbed pieces on three levels, otherwise the named things are the pieces.</summary>
    [JsonProperty(Required = Required.Default)]
    public bool Jigsaw { get; init; }

    /// <summary>The voice that is heard when all pieces are in their places.</summary>
    public required string Finish { get; init; }

    /// <summary>The named thing that stands in the middle of the small picture on the path.</summary>
    public required string Thumbnail { get; init; }
}
