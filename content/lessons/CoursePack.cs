using ContentPack.Building;
using ContentPack.Drawings;
using ContentPack.Games;
using ContentPack.Reading;
using ContentPack.Town;
using Newtonsoft.Json.Linq;

namespace ContentPack.Lessons;

/// <summary>
/// The part of the course that can be played: games that their makers can make, and the lessons and worlds in which
/// there are any.
/// </summary>
public sealed class CoursePack
{
    /// <summary>By the names that the worlds' files give to their kinds.</summary>
    internal static readonly Dictionary<string, IGameMaker> Makers = typeof(IGameMaker).Assembly.GetTypes()
        .Where(static type => typeof(IGameMaker).IsAssignableFrom(type) && !type.IsAbstract)
        .Select(static type => (IGameMaker)Activator.CreateInstance(type)!) // Has a constructor without parameters, as the interface asks.
        .ToDictionary(static maker => maker.Kind.ToLowerInvariant());

    private readonly Course _course;
    private readonly Dictionary<Game, IReadOnlyList<Product>> _made;
    private readonly TicketTown _town;

    public CoursePack(Course course)
    {
        _course = course;
        if (course.Games.FirstOrDefault(static game => !Makers.ContainsKey(game.Kind)) is { } unknown)
        {
            var kinds = string.Join(", ", Makers.Keys.Order(StringComparer.Ordinal));
            throw unknown.Mistake($"there is no kind of game called \"{unknown.Kind}\", only {kinds}{Spelling.Hint(unknown.Kind, Makers.Keys)}");
        }

        course.Numbers.CheckAllAreThere();
        var made = new (Game Game, IReadOnlyList<Product> Products, SourceException? Mistake)[course.Games.Count];
        Parallel.For(0, made.Length, (place, loop) =>
        {
            made[place] = MakeAll(course.Games[place], course);
            if (made[place].Mistake is not null)
            {
                loop.Break(); // Those before it are made all the same.
            }
        });

        // A mistake in one world disturbs later ones, too.
        if (made.FirstOrDefault(static made => made.Mistake is not null).Mistake is { } mistake)
        {
            throw mistake;
        }

        course.Sentences.CheckAllAreSeen();
        _made = made.Where(static made => made.Products.Count > 0).ToDictionary(static made => made.Game, static made => made.Products);
        Worlds = [.. course.Worlds.Where(world => _made.Keys.Any(game => game.World == world))];
        _town = new TicketTown(course, _made.Keys);
        AddArrivals();
        course.Films.AddArrival("the_end", course.Ending, Worlds[^1]);

        Lessons = new JObject
        {
            ["locale"] = course.Locale,
            ["paths"] = new JArray(course.Levels.Where(level => level.Worlds.Any(Worlds.Contains)).Select(Write)),
            ["areas"] = _town.Areas,
            ["announcements"] = course.Sources.Read<JArray>("announcements/announcements.json"),
        };
    }

    /// <summary>As the service reads them, see server/content-format.md.</summary>
    public JObject Lessons { get; }

    public IReadOnlyList<World> Worlds { get; }

    public IEnumerable<Product> Products =>
        [.. _made.Values.SelectMany(static products => products), .. _town.Pictures, .. Makers.Select(maker => IconOf(maker.Key, maker.Value))];

    private static (Game Game, IReadOnlyList<Product> Products, SourceException? Mistake) MakeAll(Game game, Course course)
    {
        var maker = Makers[game.Kind];
        try
        {
            Product[] products = [.. maker.Make(game, course).Select(product => product.MadeBy(maker.GetType()))];
            game.IsLeftOut = products.Length == 0;
            CourseCheck.CheckOrder(game, [.. maker.AskedIn(game, course)], course);
            return (game, products, null);
        }
        catch (SourceException e)
        {
            return (game, [], e);
        }
        catch (Exception e) when (e is not SourceException)
        {
            return (game, [], game.Mistake(Explain(e, course.Sources)));
        }
    }

    /// <summary>The films that greet children in each world.</summary>
    private void AddArrivals()
    {
        foreach (var world in Worlds)
        {
            var firstGame = _course.Games.First(game => game.World == world);
            if (world.Arrival is { } arrival && _course.Friends.FindStranger(arrival, firstGame) is { } stranger)
            {
                throw MistakeIn(world, $"nobody has met {stranger} yet; a book has to tell of him first");
            }

            try
            {
                _course.Films.AddArrival(world.Environment, world.Arrival, world);
            }
            catch (Exception e) when (e is not SourceException)
            {
                throw MistakeIn(world, Explain(e, _course.Sources));
            }
        }

        var places = Worlds.Where(static world => world.Arrival is not null).GroupBy(static world => world.Environment);
        if (places.FirstOrDefault(static worlds => worlds.Skip(1).Any()) is { } place)
        {
            throw MistakeIn(place.Last(), $"\"{place.Key}\" greets children with the film of the world \"{place.First().Id}\" already, " +
                "and each place has one; take it out, or take a place without");
        }

        static SourceException MistakeIn(World world, string rule) => new($"content/worlds/{world.Id}.yaml", "arrival", rule);
    }

    private Product IconOf(string kind, IGameMaker maker)
    {
        var svg = _course.Sources.Emoji.DrawingOf(maker.Icon, maker.GetType().Name, $"'{kind}'");
        return new Product($"content/icons/{kind}.png", svg, () => Raster.Draw(svg, EmojiSet.Size, EmojiSet.Size, 1.5f));
    }

    /// <summary>For mistakes that no maker expects. The place in the code helps whoever teaches it to.</summary>
    private static string Explain(Exception e, Sources sources)
    {
        var place = e.StackTrace?.Split('\n').FirstOrDefault(static line => line.Contains(nameof(ContentPack), StringComparison.Ordinal))?.Trim();
        return e is FileNotFoundException { FileName: { } file }
            ? $"there is no file content/{Path.GetRelativePath(sources.Folder, file)}"
            : $"nothing can be made of this. {e.Message} {place}";
    }

    private JObject Write(Level level) => new()
    {
        ["id"] = level.Id,
        ["title"] = level.Title,
        ["units"] = new JArray(level.Worlds.Where(Worlds.Contains).Select(world => new JObject
        {
            ["environment"] = world.Environment,
            ["lessons"] = new JArray(_made.Keys.Where(game => game.World == world).GroupBy(static game => game.Lesson).Select(Write)),
        })),
    };

    private static JObject Write(IGrouping<Lesson, Game> games)
    {
        var lesson = new JObject { ["id"] = games.Key.Id, ["title"] = games.Key.Title, ["activities"] = new JArray(games.Select(static game => game.Number)) };
        if (games.Key.Chest is { } chest)
        {
            lesson["chest"] = new JObject { ["tickets"] = chest.Tickets, ["words"] = new JArray((chest.Words ?? []).Select(static word => word.Id)) };
        }

        return lesson;
    }
}
