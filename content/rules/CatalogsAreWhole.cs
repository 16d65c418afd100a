using ContentPack.Building;
using Zerin.Engine;

namespace ContentPack.Rules;

/// <summary>What a catalog promises lies in the pack, and so do the files and figures of a film.</summary>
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

    private static IEnumerable<Fault> CheckFilm(FinishedPack pack, string name, string path)
    {
        var (files, figures) = Known<(string[], string[])>.Of(path, Read);
        return
        [
            .. from file in files
               let place = FinishedPack.Beside(name, file)
               where !pack.Has(place)
               select new Fault(name, file, $"there is no file {place}"),
            .. from figure in figures
               where !pack.Shared.Contains(figure)
               select new Fault(name, figure, $"no catalog has '{figure}'"),
        ];
    }

    /// <summary>That a film is damaged is said by another rule.</summary>
    private static (string[] Files, string[] Figures) Read(string film) =>
        File.ReadAllBytes(film) is var text && WholeFile.FindDamage(film, text) is null ? ([.. WholeFile.FilesOf(text)], [.. WholeFile.FiguresOf(text)]) : ([], []);
}
