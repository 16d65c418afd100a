using ContentPack.Building;
using ContentPack.Catalogs;

namespace ContentPack;

/// <summary>Everything that belongs into the pack, read from the sources.</summary>
public sealed class Pack
{
    private const string Locale = "en-US";

    private Pack(IReadOnlyCollection<Product> products) => Products = products;

    public IReadOnlyCollection<Product> Products { get; }

    /// <exception cref="SourceException">A source holds a mistake.</exception>
    public static Pack From(Sources sources)
    {
        var emoji = sources.Read<Dictionary<string, string[]>>("art/emoji.json");
        var words = sources.Read<Word[]>("words/words.json");
        return new Pack(
        [
            .. ShippedCatalog.From(sources, emoji["shipped"]).Products,
            .. MainCatalog.From(sources, Locale, words, emoji["main"]).Products,
        ]);
    }
}
