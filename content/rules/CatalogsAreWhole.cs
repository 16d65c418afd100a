using ContentPack.Building;
using Zerin.Engine;

namespace ContentPack.Rules;

/// <summary>What a catalog promises lies in the pack, and so does what a film shows and plays.</summary>
public sealed class CatalogsAreWhole : IRule
{
    public IEnumerable<Fault> Check(FinishedPack pack) =>
    [
        .. from catalog in pack.AllCatalogs
           from asset in pack.FilesIn(catalog)
           where !pack.Has(asset.Value)
           select new Fault(catalog, asset.Key, $"there is no file {asset.Value}"),
        .. pack.Files.Where(static file => file.Name.EndsWith(".film", StringComparison.Ordinal)).AsParallel().AsOrdered().SelectMany(film => CheckFilm(pack, film.Name, film.Path)),
    ];

    private static IEnumerable<Fault> CheckFilm(FinishedPack pack, string name, string path) =>
        from file in Known<string[]>.Of(path, ReadFiles)
        let place = FinishedPack.Beside(name, file)
        where !pack.Has(place)
        select new Fault(name, file, $"there is no file {place}");

    /// <summary>That a film is damaged is said by another rule.</summary>
    private static string[] ReadFiles(string film) => File.ReadAllBytes(film) is var text && WholeFile.FindDamage(film, text) is null ? [.. WholeFile.FilesOf(text)] : [];
}
