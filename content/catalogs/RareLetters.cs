using ContentPack.Building;
using Newtonsoft.Json;

namespace ContentPack.Catalogs;

/// <summary>Letters in which a child's name may be written although the game speaks none of their languages.</summary>
public static class RareLetters
{
    private const string Package = "@fontsource/m-plus-rounded-1c";
    private const string Folder = "shipped/rare-letters";

    public static IEnumerable<Product> From(Sources sources)
    {
        var list = File.ReadAllText(sources.Packages.FileOf(Package, "unicode.json"));
        var ranges = JsonConvert.DeserializeObject<Dictionary<string, string>>(list)!; // The package's own list.
        var files = ranges.ToDictionary(static range => range.Key.Trim('[', ']'), static range => range.Value);
        yield return Product.Text($"{Folder}/ranges.txt", string.Concat(files.Select(static file => $"{file.Key} {file.Value}\n")));
        foreach (var name in files.Keys)
        {
            yield return Product.Copy($"{Folder}/{name}.woff", sources.Packages.FileOf(Package, $"files/m-plus-rounded-1c-{name}-700-normal.woff"));
        }
    }
}
