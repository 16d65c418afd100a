using System.Collections.Concurrent;
using System.Globalization;
using ContentPack.Building;
using Google.Protobuf;
using Kivo.Rules;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace ContentPack.Rules;

/// <summary>A pack as the game will get it, read from its folder.</summary>
public sealed class FinishedPack
{
    private static readonly IRule[] Rules =
    [
        new ActivitiesCanBePlayed(),
        new AddressesLeadSomewhere(),
        new CatalogsAreWhole(),
        new FilesAreThere(),
        new FilesCanBeRead(),
        new GamesHaveTheirMedia(),
        new IdsAreUsedOnce(),
        new LessonsCanBePlayed(),
        new WordsAreComplete(),
        new WordsComeBack(),
        new WorldsAreKnown(),
    ];

    // Whether a name is known to its kind is no question here: the maker wrote them from the message itself.
    private static readonly JsonParser Parser = new(JsonParser.Settings.Default.WithIgnoreUnknownFields(true));

    private const string ShippedCatalog = "shipped/catalog.json";

    private readonly string _folder;
    private readonly HashSet<string> _files;

    public FinishedPack(string folder)
    {
        _folder = folder;
        _files = [.. Files.Select(static file => file.Name)];
        Lessons = Read("lessons.json");
        var (activities, contents) = (new ConcurrentDictionary<int, JToken>(), new ConcurrentDictionary<int, IMessage?>());
        Parallel.ForEach(Directory.GetFiles(Path.Combine(folder, "activities"), "*.json"), file =>
        {
            var number = int.Parse(Path.GetFileNameWithoutExtension(file), CultureInfo.InvariantCulture);
            (activities[number], contents[number]) = Known<(JToken, IMessage?)>.Of(file, _ => Read($"activities/{Path.GetFileName(file)}") is var activity ? (activity, ContentOf(activity)) : default);
        });
        (Activities, Contents) = (activities, contents);
        MainCatalog = $"{Catalogs.MainCatalog.FolderOf($"{Lessons["locale"]}")}/catalog.json";
        Shared = AddressesIn(ShippedCatalog).Concat(AddressesIn(MainCatalog)).ToHashSet();
    }

    public JToken Lessons { get; }

    /// <summary>What the game gets of each activity; null where there is no such kind.</summary>
    public IReadOnlyDictionary<int, IMessage?> Contents { get; }

    /// <summary>The files in activities/, by number.</summary>
    public IReadOnlyDictionary<int, JToken> Activities { get; }

    public string MainCatalog { get; }

    /// <summary>What every scene of the game can load.</summary>
    public IReadOnlySet<string> Shared { get; }

    /// <summary>All of them, by their names in the pack.</summary>
    public IEnumerable<(string Name, string Path)> Files => Directory.EnumerateFiles(_folder, "*", SearchOption.AllDirectories)
        .Select(path => (Path.GetRelativePath(_folder, path).Replace('\\', '/'), path));

    public IEnumerable<JToken> Units => Lessons.SelectTokens("paths[*].units[*]");

    public IEnumerable<JToken> LessonEntries => Units.SelectMany(static unit => unit.SelectTokens("lessons[*]"));

    /// <summary>Checks all rules.</summary>
    /// <param name="isNew">It was made a moment ago, so nothing can have damaged its files.</param>
    public IEnumerable<Fault> FindFaults(bool isNew = false) => Rules.Where(rule => !isNew || rule is not FilesCanBeRead).SelectMany(rule => rule.Check(this));

    public bool Has(string file) => _files.Contains(file.TrimStart('/'));

    public JToken Read(string file)
    {
        try
        {
            return JToken.Parse(File.ReadAllText(Path.Combine(_folder, file)));
        }
        catch (Exception e) when (e is JsonException or IOException)
        {
            throw new SourceException(file, "", e.Message);
        }
    }

    public IEnumerable<string> AddressesIn(string catalog) => FilesIn(catalog).Keys;

    /// <summary>The file of each address, as it is called in the pack.</summary>
    public IReadOnlyDictionary<string, string> FilesIn(string catalog) => !Has(catalog) ? new Dictionary<string, string>() :
        Known<Dictionary<string, string>>.Of(Path.Combine(_folder, catalog), _ => ((JObject)Read(catalog)["assets"]!).Properties() // Each catalog has assets.
            .ToDictionary(static asset => asset.Name, asset => Beside(catalog, $"{asset.Value["file"]}")));

    /// <summary>All of them, by their names in the pack.</summary>
    public IEnumerable<string> AllCatalogs => Activities.Keys.SelectMany(CatalogsOf).Append(MainCatalog).Append(ShippedCatalog).Distinct();

    /// <summary>What the game calls a file; empty for one that it fetches by its place.</summary>
    public string FindAddress(string file) => AllCatalogs.SelectMany(FilesIn).FirstOrDefault(asset => asset.Value == file).Key ?? "";

    /// <summary>Those that an activity brings with it.</summary>
    public IEnumerable<string> CatalogsOf(int activity) => Activities[activity].SelectTokens("content.catalog_paths.*").Select(static path => PlaceOf($"{path}")).Where(static path => path.Length > 0);

    public static string PlaceOf(string path) => path.Replace("{{version}}/{{platform}}", CatalogSheet.Edition, StringComparison.Ordinal).TrimStart('/');

    public static string Beside(string file, string other) => file[..(file.LastIndexOf('/') + 1)] + other;

    private static IMessage? ContentOf(JToken activity) =>
        ActivityKinds.Find($"{activity["type"]}") is { } kind ? Parser.Parse(activity["content"]?.ToString(Formatting.None) ?? "{}", kind) : null;
}
