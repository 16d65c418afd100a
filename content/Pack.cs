using ContentPack.Building;
using ContentPack.Catalogs;
using ContentPack.Drawings;
using ContentPack.Films;
using ContentPack.Puzzles;
using Newtonsoft.Json.Linq;

namespace ContentPack;

/// <summary>Everything that belongs into the pack, read from the sources.</summary>
public static class Pack
{
    /// <exception cref="SourceException">A source holds a mistake.</exception>
    public static IReadOnlyCollection<Product> From(Sources sources)
    {
        var emoji = sources.Read<Dictionary<string, string[]>>("art/emoji.json");
        var lessons = sources.Read<JObject>("lessons/lessons.json");
        var worlds = lessons.SelectTokens("paths[*].units[*].environment").Select(static world => $"{world}").ToArray();
        var words = sources.ReadList<Word>("words/words.json", static word => word.Id, static word => word.Text);
        return
        [
            Product.Copy("lessons.json", sources.PathOf("lessons/lessons.json")),
            Product.Text("licences.txt", sources.Packages.ReadLicences()),
            .. ShippedCatalog.From(sources, emoji["shipped"]).Products,
            .. MainCatalog.From(sources, $"{lessons["locale"]}", words, emoji["main"], worlds).Products,
            .. sources.ReadList<Puzzle>("puzzles/puzzles.json", static puzzle => puzzle.Id).SelectMany(puzzle => new PuzzleMaker(sources, puzzle).Make()),
            .. sources.Read<Dictionary<string, string>>("activities/icons.json").Select(icon => IconOf(sources, icon.Key, icon.Value)),
            .. sources.FilesOf("announcements", "*.svg").SelectMany(file => AnnouncementOf(sources, Path.GetFileNameWithoutExtension(file))),
            .. FilmsOf(sources, worlds.Distinct().Where(world => File.Exists(sources.PathOf($"films/{world}.svg")))),
        ];
    }

    private static Product IconOf(Sources sources, string kind, string emoji)
    {
        var svg = sources.Emoji.DrawingOf(emoji, "content/activities/icons.json", $"'{kind}'");
        return new Product($"content/icons/{kind}.png", svg, () => Raster.Draw(svg, EmojiSet.Size, EmojiSet.Size, 1.5f));
    }

    private static IEnumerable<Product> AnnouncementOf(Sources sources, string name)
    {
        var scene = new SceneDrawing(sources, $"announcements/{name}.svg");
        yield return new Product($"content/announcements/{name}.png", scene.Whole, () => Raster.Draw(scene.Whole, scene.Width, scene.Height, 1));
        yield return Product.Copy($"content/announcements/{name}.ogg", sources.PathOf($"voices/voice_news_{name}.ogg"));
    }

    private static IEnumerable<Product> FilmsOf(Sources sources, IEnumerable<string> worlds)
    {
        // Recordings carry their text: a changed line shows in them.
        var lines = sources.ReadLists<Line>("voices", static line => line.Id);
        Func<Sources, Film>[] films =
        [
            its => new ParentsFilm(its, lines),
            static its => new WelcomeFilm(its),
            .. worlds.Select(world => (Func<Sources, Film>)(its => new ArrivalFilm(its, world))),
        ];
        var scripts = ((string[])["films", "drawings"]).SelectMany(folder => sources.FilesOf(folder, "*.cs"))
            .ToDictionary(static file => Path.GetFileNameWithoutExtension(file), File.ReadAllText);
        var names = films.Select(film => film(sources).GetType().Name).ToHashSet();
        return films.Select(film =>
        {
            var its = sources.ForOne();
            var (file, name) = (film(its).File, film(its).GetType().Name);

            // Films take long to make: one must not be made again for the script of another.
            var recipe = string.Concat(scripts.Where(script => script.Key == name || !names.Contains(script.Key)).Select(static script => script.Value));
            return new Product(file, recipe, () => FilmMaker.Make(film(its))) { Ingredients = () => its.Used };
        });
    }
}
