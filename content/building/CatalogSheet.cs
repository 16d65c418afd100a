using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace ContentPack.Building;

/// <summary>A catalog and the files that lie beside it.</summary>
/// <param name="folder">Where the catalog lies.</param>
/// <param name="name">Where several catalogs share a folder: the name of this one, and of the folder below for its own files.</param>
public sealed class CatalogSheet(string folder, string? name = null)
{
    /// <summary>Ends the folder of each catalog: the version of the content, and the computers it is for.</summary>
    public const string Edition = "1.2/Desktop";

    private readonly List<Product> _files = [];
    private readonly JObject _assets = [];

    public IEnumerable<string> Addresses => _assets.Properties().Select(static asset => asset.Name);

    public bool IsEmpty => !_assets.HasValues;

    public IEnumerable<Product> Products =>
        [.. _files, Product.Text(PathOf($"{name ?? "catalog"}.json"), new JObject { ["assets"] = _assets }.ToString(Formatting.Indented))];

    /// <summary>A copy of a source, under the source's own name unless another address is given.</summary>
    public void AddCopy(string source, string subfolder, string? address = null)
    {
        var asset = address ?? Path.GetFileNameWithoutExtension(source);
        var file = $"{subfolder}/{asset}{Path.GetExtension(source)}";
        Add(asset, file, path => Product.Copy(path, source));
    }

    public void AddText(string address, string file, string text) => Add(address, file, path => Product.Text(path, text));

    public void Add(string address, string file, string recipe, Func<byte[]> make) =>
        Add(address, file, path => new Product(path, recipe, make));

    /// <summary>A second name for a file that is there already, beside the catalog or below it.</summary>
    public void AddName(string address, string file)
    {
        if (_assets.ContainsKey(address))
        {
            throw new SourceException(PathOf($"{name ?? "catalog"}.json"), $"'{address}'", "there are two assets of this address");
        }

        _assets[address] = new JObject { ["file"] = file };
    }

    /// <param name="make">Gets the path of the file in the pack.</param>
    public void Add(string address, string file, Func<string, Product> make)
    {
        var own = name is null ? file : $"{name}/{file}";
        AddName(address, own);
        _files.Add(make(PathOf(own)));
    }

    private string PathOf(string file) => $"{folder}/{file}";
}
