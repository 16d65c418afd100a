using Newtonsoft.Json;

namespace App.ZuvudAzazova.Scripts.Core;

/// <summary>The file of one character: its shape and the way of each stroke.</summary>
public sealed class GlyphJson
{
    [JsonProperty("stroke_count")]
    public int StrokeCount { get; set; }

    [JsonProperty("strokes")]
    public IReadOnlyList<StrokeJson> Strokes { get; set; } = [];

    [JsonProperty("outline_address")]
    public string OutlineAddress { get; set; } = "";

    [JsonProperty("min_x")]
    public int MinX { get; set; }

    [JsonProperty("max_x")]
    public int MaxX { get; set; }

    [JsonProperty("min_y")]
    public int MinY { get; set; }

    [JsonProperty("max_y")]
    public int MaxY { get; set; }
}
