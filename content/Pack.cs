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
        string[] licences = [sources.Packages.ReadLicences(), .. sources.FilesOf("licences", "*.txt").Select(File.ReadAllText)];
        Product[] products =
        [
            Product.Text("lessons.json", $"{lessons.Lessons}"),
            Product.Text("licences.txt", string.Join("\n\n", licences)),
            MissedWords.Write(course),
            PetPark.Read(course).Write(),
            .. RareLetters.From(sources),
            .. Icons.From(sources),
            .. ShippedCatalog.From(sources, emoji["shipped"]).Products,
            .. MainCatalog.From(course, emoji["main"], lessons.Worlds).Products,
            .. lessons.Products,
            .. course.Speech.Shared,
            .. course.Films.Shared,
            .. sources.FilesOf("announcements", "*.svg").SelectMany(file => AnnouncementOf(course, Path.GetFileNameWithoutExtension(file))),
            .. FilmsOf(sources),
        ];
        var missing = course.Speech.Missing.Select(static line => $"{line.Speaker}\t{line.Text}\n");
        return [.. products, Product.Text(SpokenLines.MissingFile, string.Concat(missing))];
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

    /// <summary>The films that stand beside the lessons. Parents read theirs in their own language.</summary>
    private static IEnumerable<Product> FilmsOf(Sources sources)
    {
        var lines = sources.ReadLists<Line>("voices", static line => line.Id);
        return
        [
            .. LogoFilm.Make(sources, "shipped/logo/logo.film"),
            .. WelcomeFilm.Make(sources, "content/videos/welcome.film"),
            .. ParentsFilm.Make(sources, "content/videos/parents.film", lines),
            .. ParentsFilm.Make(sources, "content/videos/parents-vi.film", lines, "vi"),
        ];
    }
}
