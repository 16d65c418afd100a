using ContentPack.Building;
using Newtonsoft.Json;

namespace ContentPack.Catalogs;

/// <summary>What the path and all activities share: pictures of things, the everyday words, voices and music.</summary>
public static class MainCatalog
{
    public static CatalogSheet From(Sources sources, string locale, IReadOnlyList<Word> words, IEnumerable<string> emoji)
    {
        var sheet = new CatalogSheet($"content/{locale}/RemoteBundles/kivo-engine-content/1.2/Desktop");
        foreach (var name in emoji)
        {
            sheet.AddText($"emoji_{name}", $"emoji/{name}.svg", sources.Emoji.DrawingOf(name, "content/art/emoji.json", "'main'"));
        }

        foreach (var word in words)
        {
            var drawing = sources.Emoji.DrawingOf(word.Picture, "content/words/words.json", $"'{word.Id}'");
            sheet.AddText($"shared_images_words_{word.Id}", $"words/{word.Id}.svg", drawing);
        }

        // The game looks a word's picture up by the word as it is written.
        sheet.AddText(
            "addressable_config_vocab_words_images",
            "words/pictures.json",
            JsonConvert.SerializeObject(words.ToDictionary(static word => word.Text, static word => word.Id), Formatting.Indented));
        foreach (var voice in sources.FilesOf("voices", "*.ogg"))
        {
            sheet.AddCopy(voice, "voices");
        }

        // The jingle is part of the logo's video.
        foreach (var tune in sources.FilesOf("music", "*.ogg").Where(static file => !file.EndsWith("logo_jingle.ogg", StringComparison.Ordinal)))
        {
            sheet.AddCopy(tune, "music");
        }

        return sheet;
    }
}
