using ContentPack.Building;
using ContentPack.Catalogs;
using ContentPack.Drawings;
using ContentPack.Films;
using ContentPack.Games.WordGames;
using ContentPack.Lessons;
using ContentPack.Pets;
using ContentPack.Speech;

namespace ContentPack;

/// <summary>Everything that belongs into the pack, read from the sources.</summary>
public static class Pack
{
    /// <exception cref="SourceException">A source holds a mistake.</exception>
    public static IReadOnlyCollection<Product> From(Course course)
    {
        var sources = course.Sources;
        var emoji = sources.Read<Dictionary<string, string[]>>("art/emoji.json");
        var lessons = new CoursePack(course);
        Product[] products =
        [
            Product.Text("lessons.json", $"{lessons.Lessons}"),
            Product.Text("licences.txt", string.Join("\n\n", [sources.Packages.ReadLicences(), .. sources.FilesOf("licences", "*.txt").Select(File.ReadAllText)])),
            MissedWords.Write(course),
            PetPark.Read(course).Write(),
            .. RareLetters.From(sources),
            .. ShippedCatalog.From(sources, emoji["shipped"]).Products,
            .. MainCatalog.From(course, emoji["main"], lessons.Worlds).Products,
            .. lessons.Products,
            .. course.Speech.Shared,
            .. course.Films.Shared,
            .. sources.FilesOf("announcements", "*.svg").SelectMany(file => AnnouncementOf(course, Path.GetFileNameWithoutExtension(file))),
            .. FilmsOf(sources),
        ];
        return [.. products, Product.Text(SpokenLines.MissingFile, string.Concat(course.Speech.Missing.Select(static line => $"{line.Speaker}\t{line.Text}\n")))];
    }

    private static IEnumerable<Product> AnnouncementOf(Course course, string name)
    {
        var sources = course.Sources;
        var scene = new SceneDrawing(sources, $"announcements/{name}.svg");
        yield return new Product($"content/announcements/{name}.png", scene.Whole, () => Raster.Draw(scene.Whole, scene.Width, scene.Height, 1));
        var line = course.Speech.Everywhere.FirstOrDefault(line => line.Id == $"news_{name}") ??
                   throw new SourceException($"content/announcements/{name}.svg", "", $"it needs the line \"news_{name}\" in content/voices/lines.json");
        yield return Product.Copy($"content/announcements/{name}.ogg", course.Speech.FileOf(line.Who, line.Text));
    }

    private static IEnumerable<Product> FilmsOf(Sources sources)
    {
        // Recordings carry their text: a changed line shows in them.
        var lines = sources.ReadLists<Line>("voices", static line => line.Id);
        Func<Sources, Film>[] films =
        [
            its => new ParentsFilm(its, lines),
            its => new ParentsFilm(its, lines, "vi"),
            static its => new WelcomeFilm(its),
        ];
        var scripts = ((string[])["films", "drawings"]).SelectMany(folder => sources.FilesOf(folder, "*.cs"))
            .ToDictionary(static file => Path.GetFileNameWithoutExtension(file), static file => Scripts.WithoutComments(File.ReadAllLines(file)));
        var names = films.Select(film => film(sources).GetType().Name).ToHashSet();
        return films.Select(film =>
        {
            var its = sources.ForOne();
            var (file, name) = (film(its).File, film(its).GetType().Name);

            // Films take long to make: one must not be made again for the script of another.
            var recipe = string.Concat(scripts.Where(script => script.Key == name || !names.Contains(script.Key)).Select(static script => script.Value));
            return new Product(file, recipe, () => FilmMaker.Make(film(its))) { Ingredients = its };
        });
    }
}
