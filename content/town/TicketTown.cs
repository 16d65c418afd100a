using ContentPack.Building;
using ContentPack.Drawings;
using ContentPack.Lessons;
using Newtonsoft.Json.Linq;

namespace ContentPack.Town;

/// <summary>Where the games of the lessons can be played again, for tickets.</summary>
public sealed class TicketTown
{
    private const string File = "town/houses.yaml";

    private readonly Course _course;
    private readonly Dictionary<World, Level> _levels;
    private readonly IReadOnlyList<Game> _games;
    private readonly IReadOnlyList<House> _houses;

    /// <param name="games">All that the pack holds, in the order of the path.</param>
    public TicketTown(Course course, IEnumerable<Game> games)
    {
        _course = course;
        _games = [.. games];
        _levels = course.Levels.SelectMany(static level => level.Worlds.Select(world => (world, level))).ToDictionary();
        _houses = course.Read<Plan>(File).Houses;
        foreach (var kind in _games.Select(static game => game.Kind).Distinct())
        {
            var house = _houses.FirstOrDefault(house => house.Prices.ContainsKey(kind)) ?? throw Mistake(kind, "no house has a price for this kind of game");
            if (!house.Shelves.Any(shelf => shelf.HasKind(kind)))
            {
                throw Mistake(kind, $"the house \"{house.Title}\" has no shelf for this kind of game");
            }
        }

        string[] groups = ["", "letters", "words", .. course.Levels.Select(static level => level.Id)];
        if (_houses.SelectMany(static house => house.Shelves).FirstOrDefault(shelf => !groups.Contains(shelf.Only)) is { } empty)
        {
            var known = string.Join(", ", groups[1..]);
            throw Mistake(empty.Label, $"nothing is called \"{empty.Only}\", so this shelf would be gone, and what lies on it; there are {known}");
        }

        if (_games.FirstOrDefault(game => !HasPlace(game)) is { } homeless)
        {
            var level = _levels[homeless.World].Id;
            throw Mistake(homeless.Kind, $"no shelf takes that of lesson \"{homeless.Lesson.Id}\" in \"{level}\", so no child could play it again");
        }

        Prices.Check(_houses.SelectMany(static house => house.Prices), File);
    }

    /// <summary>As the service reads them, see server/content-format.md.</summary>
    public JArray Areas => new(_houses.Select(house => new JObject
    {
        ["label"] = house.Label,
        ["title"] = house.Title,
        ["categories"] = new JArray(ShelvesOf(house).Select(static shelf => new JObject
        {
            ["label"] = shelf.Label,
            ["title"] = shelf.Title,
            ["image"] = $"/{PictureOf(shelf)}",
        })),
        ["banners"] = new JArray(ShelvesOf(house).Where(HasBanner).Select(static shelf => new JObject
        {
            ["label"] = shelf.Label,
            ["image"] = $"/{BannerOf(shelf)}",
            ["action"] = "CATEGORY_PAGE",
        })),
        ["activities"] = new JArray(GamesOf(house).GroupBy(SongOf).Select(copies => Write([.. copies], house))),
    }));

    /// <summary>Of the shelves.</summary>
    public IEnumerable<Product> Pictures => _houses.SelectMany(ShelvesOf).SelectMany(Draw);

    private static SourceException Mistake(string entry, string rule) => new($"content/{File}", $"\"{entry}\"", rule);

    private static string PictureOf(Shelf shelf) => $"content/areas/{shelf.Label}.png";

    private static string BannerOf(Shelf shelf) => $"content/areas/banner-{shelf.Label}.png";

    private static string SceneOf(Shelf shelf) => $"town/banner-{shelf.Label}.svg";

    /// <summary>Later worlds sing the songs of earlier ones again. No other game comes twice.</summary>
    private static string SongOf(Game game) => game.Kind == "song" ? game.Read<World>().Id : $"{game.Number}";

    private IEnumerable<Game> GamesOf(House house) => _games.Where(game => house.Prices.ContainsKey(game.Kind));

    private IEnumerable<Shelf> ShelvesOf(House house) => house.Shelves.Where(shelf => GamesOf(house).Any(game => Holds(shelf, game)));

    private bool HasPlace(Game game) => _houses.Any(house => house.Prices.ContainsKey(game.Kind) && house.Shelves.Any(shelf => Holds(shelf, game)));

    private bool Holds(Shelf shelf, Game game) => shelf.Holds(game, _levels[game.World]);

    private bool HasBanner(Shelf shelf) => System.IO.File.Exists(_course.Sources.PathOf(SceneOf(shelf)));

    private JObject Write(Game[] copies, House house) => new()
    {
        ["id"] = copies[0].Number,
        ["cost"] = house.Prices[copies[0].Kind],
        ["categories"] = new JArray(house.Shelves.Where(shelf => Holds(shelf, copies[0])).Select(static shelf => shelf.Label)),
        ["copies"] = new JArray(copies[1..].Select(static copy => copy.Number)),
    };

    private IEnumerable<Product> Draw(Shelf shelf)
    {
        var svg = _course.Sources.Emoji.DrawingOf(shelf.Picture, $"content/{File}", $"'{shelf.Label}'");
        yield return new Product(PictureOf(shelf), svg, () => Raster.Draw(svg, EmojiSet.Size, EmojiSet.Size, 1));
        if (HasBanner(shelf))
        {
            var scene = new SceneDrawing(_course.Sources, SceneOf(shelf));
            yield return new Product(BannerOf(shelf), scene.Whole, () => Raster.Draw(scene.Whole, scene.Width, scene.Height, 1));
        }
    }

    private sealed record Plan(IReadOnlyList<House> Houses);
}
