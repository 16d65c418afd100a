using ContentPack.Building;
using ContentPack.Drawings;
using Newtonsoft.Json;

namespace ContentPack.Catalogs;

/// <summary>Letters in which a child's name may be written although the game speaks none of their languages.</summary>
public static class RareLetters
{
    private const string Font = "m-plus-rounded-1c";
    private const string Folder = "shipped/rare-letters";

    public static IEnumerable<Product> From(Sources sources)
    {
        var list = File.ReadAllText(sources.Packages.FileOf($"@fontsource/{Font}", "unicode.json"));
        var ranges = JsonConvert.DeserializeObject<Dictionary<string, string>>(list)!; // The package's own list.
        var files = ranges.ToDictionary(static range => range.Key.Trim('[', ']'), static range => range.Value);
        yield return Product.Text($"{Folder}/ranges.txt", string.Concat(files.Select(static file => $"{file.Key} {file.Value}\n")));
        foreach (var name in files.Keys)
        {
            yield return Letters.Unpacked($"{Folder}/{name}.ttf", Letters.FileOf(sources.Packages, Font, name));
        }
    }
}
