using Newtonsoft.Json;

namespace Kivo.Api;

/// <summary>What the JSON services answer.</summary>
public sealed class Payload<T>
{
    [JsonProperty("success")]
    public bool Success { get; set; }

    [JsonProperty("payload")]
    public T? Data { get; set; }
}
