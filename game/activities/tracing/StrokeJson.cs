using Newtonsoft.Json;

namespace App.ZuvudAzazova.Scripts.Core;

public sealed class StrokeJson
{
    [JsonProperty("stroke_type")]
    public string StrokeType { get; set; } = "";

    /// <summary>From its start to its end, in pixels of the outline, from the lower left corner.</summary>
    [JsonProperty("stroke_positions")]
    public IReadOnlyList<Vector2Json> StrokePositions { get; set; } = [];

    /// <summary>How much of the whole letter is painted when the finger stands there, for each position.</summary>
    [JsonProperty("color_values")]
    public IReadOnlyList<float> ColorValues { get; set; } = [];
}
