using Newtonsoft.Json;

namespace ContentPack;

/// <summary>An everyday word of words/words.json. Its pictures and voices are found by its id.</summary>
[JsonObject(ItemRequired = Required.Always)]
public sealed record Word(string Id, [property: JsonProperty("word")] string Text, string Category, string Picture, string Sentence);
