using Newtonsoft.Json;

namespace ContentPack;

/// <summary>An everyday word of words/words.json. Its pictures and voices are found by its id.</summary>
[JsonObject(ItemRequired = Required.Always)]
public sealed record Word(string Id, [property: JsonProperty("word")] string Text, string Category, string Picture, string Sentence)
{
    /// <summary>As the contents of activities name it.</summary>
    public LpActivityV2.Word ToContent() => new() { Text = Text, Image = $"shared_images_words_{Id}", Audio = $"voice_word_{Id}" };
}
