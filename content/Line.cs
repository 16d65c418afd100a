using Newtonsoft.Json;

namespace ContentPack;

/// <summary>Something the narrator says, from the lists in voices/. <c>Say</c> is the same as it has to be spelt to sound right.</summary>
[JsonObject(ItemRequired = Required.Always)]
public sealed record Line(string Id, string Text, [property: JsonProperty(Required = Required.Default)] string? Say = null);
