using ContentPack.Building;
using Google.Protobuf;
using Kivo.Rules;
using Zerin.Engine;

namespace ContentPack.Rules;

/// <summary>What a catalog promises lies in the pack, and so do the files and figures of a film.</summary>
public sealed class CatalogsAreWhole : IRule
{
    private const string RareLetters = "shipped/rare-letters/";

    public IEnumerable<Fault> Check(FinishedPack pack) =>
    [
        .. FindForgotten(pack),
        .. from catalog in pack.AllCatalogs
           from asset in pack.FilesIn(catalog)
           where !pack.Has(asset.Value)
           select new Fault(catalog, asset.Key, $"there is no file {asset.Value}"),
        .. pack.Files.Where(static file => IsFilm(file.Name)).AsParallel().AsOrdered().SelectMany(film => CheckFilm(pack, film.Name, film.Path)),
    ];

    /// <summary>What was made for a catalog and stands in none. Only few files are fetched by their place: films, and what a content names so.</summary>
    private static IEnumerable<Fault> FindForgotten(FinishedPack pack)
    {
        var catalogs = pack.AllCatalogs.ToArray();
        var folders = catalogs.Select(static catalog => FinishedPack.Beside(catalog, "")).Distinct().ToArray();
        var films = pack.Files.Where(static file => IsFilm(file.Name)).AsParallel().SelectMany(FilesOf).ToArray();
        var shelves = films.Select(static file => FinishedPack.Beside(file, "")).ToHashSet(); // When a film is damaged, nobody knows what it took from there.
        var places = pack.Contents.Values.OfType<IMessage>().AsParallel().SelectMany(NamedAssets.Of)
            .Where(static asset => asset.Address.StartsWith('/')).Select(static asset => FinishedPack.PlaceOf(asset.Address));
        var known = catalogs.SelectMany(catalog => pack.FilesIn(catalog).Values).Concat(catalogs).Concat(films).Concat(places).ToHashSet();
        return pack.HasUnread ? [] :
        [
            .. from file in pack.Files
               where folders.Any(folder => file.Name.StartsWith(folder, StringComparison.Ordinal)) && !known.Contains(file.Name)
               where !IsFilm(file.Name) && !shelves.Contains(FinishedPack.Beside(file.Name, "")) && !file.Name.StartsWith(RareLetters, StringComparison.Ordinal)
               select new Fault(file.Name, "", "no catalog has it, so no game finds it"),
        ];
    }

    private static bool IsFilm(string name) => name.EndsWith(".film", StringComparison.Ordinal);

    private static IEnumerable<string> FilesOf((string Name, string Path) film) =>
        Known<(string[] Files, string[])>.Of(film.Path, Read).Files.Select(file => FinishedPack.Beside(film.Name, file));

    private static IEnumerable<Fault> CheckFilm(FinishedPack pack, string name, string path)
    {
        var (files, figures) = Known<(string[] Files, string[])>.Of(path, Read);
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
    private static (string[] Files, string[] Figures) Read(string film)
    {
        var text = File.ReadAllBytes(film);
        return WholeFile.FindDamage(film, text) is null ? ([.. WholeFile.FilesOf(text)], [.. WholeFile.FiguresOf(text)]) : ([], []);
    }
}
