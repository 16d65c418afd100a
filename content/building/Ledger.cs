using System.Globalization;

namespace ContentPack.Building;

/// <summary>Remembers in the pack's folder by which recipe each file was made, and how large it became.</summary>
internal sealed class Ledger(string folder)
{
    // A line for each file: its name, its size, its recipe.
    private const string Name = ".recipes";

    private readonly Dictionary<string, string> _made = Read(Path.Combine(folder, Name));

    public IEnumerable<string> Files => _made.Keys;

    /// <summary>Made by the same recipe, and still as it was made: a file that was cut off since is made again.</summary>
    public bool IsReady(Product product) => _made.TryGetValue(product.Path, out var entry) && EntryOf(product) == entry;

    /// <summary>Isn't ready, but may lie there half made when this run is stopped; who doesn't want it any more can still delete it.</summary>
    public void Begin(Product product) => _made[product.Path] = "being made";

    public void Add(Product product) => _made[product.Path] = EntryOf(product);

    public void Remove(string file) => _made.Remove(file);

    public void Save()
    {
        Directory.CreateDirectory(folder);
        var path = Path.Combine(folder, Name);
        File.WriteAllLines(path + ".part", _made.Select(static file => $"{file.Key}\t{file.Value}"));
        File.Move(path + ".part", path, overwrite: true);
    }

    private string EntryOf(Product product)
    {
        var file = new FileInfo(Path.Combine(folder, product.Path));
        return string.Create(CultureInfo.InvariantCulture, $"{(file.Exists ? file.Length : -1)}\t{product.Mark}");
    }

    private static Dictionary<string, string> Read(string path) => (File.Exists(path) ? File.ReadAllLines(path) : [])
        .Select(static line => line.Split('\t', 2)).Where(static line => line.Length == 2).ToDictionary(static line => line[0], static line => line[1]);
}
