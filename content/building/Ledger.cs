using System.Globalization;

namespace ContentPack.Building;

/// <summary>Remembers in the pack's folder by which recipe each file was made, and how large it became.</summary>
internal sealed class Ledger(string folder)
{
    // A line for each file: its name, its size, its recipe, then its ingredients, each followed by what it was made of.
    private const string Name = ".recipes";

    private readonly Dictionary<string, string> _made = Read(Path.Combine(folder, Name));

    public IEnumerable<string> Files => _made.Keys;

    /// <summary>Made by the same recipe, and still as it was made: a file that was cut off since is made again.</summary>
    public bool IsReady(Product product)
    {
        if (!_made.TryGetValue(product.Path, out var entry) || entry.Split('\t') is not [var size, var recipe, .. var ingredients] || recipe != product.Mark)
        {
            return false;
        }

        var file = new FileInfo(Path.Combine(folder, product.Path));
        return file.Exists && size == SizeOf(file) && ingredients.Chunk(2).All(ingredient => HashOf(product, ingredient[0]) == ingredient[1]);
    }

    public void Add(Product product) => _made[product.Path] = string.Join('\t',
        [SizeOf(new FileInfo(Path.Combine(folder, product.Path))), product.Mark, .. (product.Ingredients?.Used ?? []).Distinct().SelectMany(file => (string[])[file, HashOf(product, file)])]);

    public void Remove(string file) => _made.Remove(file);

    public void Save()
    {
        Directory.CreateDirectory(folder);
        File.WriteAllLines(Path.Combine(folder, Name), _made.Select(static file => $"{file.Key}\t{file.Value}"));
    }

    private static string SizeOf(FileInfo file) => file.Length.ToString(CultureInfo.InvariantCulture);

    private static string HashOf(Product product, string ingredient) =>
        product.Ingredients is { } sources && Path.Combine(sources.Folder, ingredient) is var file && File.Exists(file) ? Known<string>.Of(file, static file => Product.HashOf(File.ReadAllBytes(file))) : "";

    private static Dictionary<string, string> Read(string path) => (File.Exists(path) ? File.ReadAllLines(path) : [])
        .Select(static line => line.Split('\t', 2)).Where(static line => line.Length == 2).ToDictionary(static line => line[0], static line => line[1]);
}
