using System.Text;
using Newtonsoft.Json;

namespace ContentPack.Building;

/// <summary>Remembers in the pack's folder by which recipe each file was made.</summary>
internal sealed class Ledger(string folder)
{
    private const string Name = ".recipes.json";

    private readonly Dictionary<string, Entry> _made = Read(Path.Combine(folder, Name));

    public IEnumerable<string> Files => _made.Keys;

    public bool IsReady(Product product) =>
        _made.TryGetValue(product.Path, out var entry) && entry.Recipe == RecipeOf(product) &&
        entry.Ingredients.All(static file => HashOf(file.Key) == file.Value) && File.Exists(Path.Combine(folder, product.Path));

    public void Add(Product product)
    {
        var ingredients = (product.Ingredients?.Invoke() ?? []).Distinct().ToDictionary(static file => file, HashOf);
        _made[product.Path] = new Entry(RecipeOf(product), ingredients);
    }

    public void Remove(string file) => _made.Remove(file);

    public void Save()
    {
        Directory.CreateDirectory(folder);
        File.WriteAllText(Path.Combine(folder, Name), JsonConvert.SerializeObject(_made, Formatting.Indented));
    }

    private static string RecipeOf(Product product) =>
        Product.HashOf(Encoding.UTF8.GetBytes(product.Ingredients is null ? product.Code + product.Recipe : product.Recipe));

    private static string HashOf(string file) => File.Exists(file) ? Product.HashOf(File.ReadAllBytes(file)) : "";

    private static Dictionary<string, Entry> Read(string path)
    {
        try
        {
            return File.Exists(path) ? JsonConvert.DeserializeObject<Dictionary<string, Entry>>(File.ReadAllText(path)) ?? [] : [];
        }
        catch (JsonException)
        {
            return [];
        }
    }

    private sealed record Entry(string Recipe, Dictionary<string, string> Ingredients);
}
