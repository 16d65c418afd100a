using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace ContentPack.Building;

/// <summary>A catalog and the files that lie beside it.</summary>
public sealed class CatalogSheet(string folder)
{
    /// <summary>Ends the folder of each catalog: the version of the content, and the computers it is for.</summary>
    public const string Edition = "1.2/Desktop";

    private readonly List<Product> _files = [];
    private readonly JObject _assets = [];

    public IEnumerable<string> Addresses => _assets.Properties().Select(static asset => asset.Name);

    public IEnumerable<Product> Products =>
        [.. _files, Product.Text(PathOf("catalog.json"), new JObject { ["assets"] = _assets }.ToString(Formatting.Indented))];

    /// <summary>A copy of a source, under the source's own name unless another address is given.</summary>
    public void AddCopy(string source, string subfolder, string? address = null)
    {
        var name = address ?? Path.GetFileNameWithoutExtension(source);
        var file = $"{subfolder}/{name}{Path.GetExtension(source)}";
        Add(name, file, Product.Copy(PathOf(file), source));
    }

    public void AddText(string address, string file, string text) => Add(address, file, Product.Text(PathOf(file), text));

    public void Add(string address, string file, string recipe, Func<byte[]> make) =>
        Add(address, file, new Product(PathOf(file), recipe, make));

    /// <summary>A second name for a file that is in the catalog already.</summary>
    public void AddName(string address, string file)
    {
        if (_assets.ContainsKey(address))
        {
            throw new SourceException($"{folder}/catalog.json", $"'{address}'", "there are two assets of this address");
        }

        _assets[address] = new JObject { ["file"] = file };
    }

    private void Add(string address, string file, Product product)
    {
        AddName(address, file);
        _files.Add(product);
    }

    private string PathOf(string file) => $"{folder}/{file}";
}
