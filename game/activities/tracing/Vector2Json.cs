using Newtonsoft.Json;

namespace App.ZuvudAzazova.Scripts.Core;

public sealed class Vector2Json
{
    [JsonProperty("x")]
    public float X { get; set; }

    [JsonProperty("y")]
    public float Y { get; set; }
}
