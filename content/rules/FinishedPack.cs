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

    // These hold where nothing else can be found, either.
    private static readonly IRule[] RulesForParts = [new ActivitiesCanBePlayed(), new FilesCanBeRead()];

    private const string LessonsFile = "lessons.json";
    private const string ShippedCatalog = "shipped/catalog.json";

    private readonly string _folder;
    private readonly HashSet<string> _files;
    private readonly ConcurrentDictionary<string, Fault> _unread = [];

    public FinishedPack(string folder)
    {
        _folder = folder;
        _files = [.. Files.Select(static file => file.Name)];
        Lessons = Take(LessonsFile, ReadLessons, otherwise: []);
        var (activities, contents) = (new ConcurrentDictionary<int, JToken>(), new ConcurrentDictionary<int, IMessage?>());
        Parallel.ForEach(_files.Where(static file => file.StartsWith("activities/", StringComparison.Ordinal)), file =>
        {
            if (int.TryParse(Path.GetFileNameWithoutExtension(file), CultureInfo.InvariantCulture, out var number))
            {
                activities[number] = Read(file);
                contents[number] = Take<IMessage?>(file, ContentOf, otherwise: null);
            }
            else
            {
                _unread[file] = new(file, "", "its name is no number, so no lesson can name it");
            }
        });
        (Activities, Contents) = (activities, contents);
        MainCatalog = $"{Catalogs.MainCatalog.FolderOf($"{Lessons["locale"]}")}/catalog.json";
        Shared = AddressesIn(ShippedCatalog).Concat(AddressesIn(MainCatalog)).ToHashSet();
    }

    public JObject Lessons { get; }

    /// <summary>What the game gets of each activity; null where there is no such kind, or it can't be read.</summary>
    public IReadOnlyDictionary<int, IMessage?> Contents { get; }

    /// <summary>The files in activities/, by number.</summary>
    public IReadOnlyDictionary<int, JToken> Activities { get; }

    public string MainCatalog { get; }

    /// <summary>What every scene of the game can load.</summary>
    public IReadOnlySet<string> Shared { get; }

    /// <summary>All of them, by their names in the pack.</summary>
    public IEnumerable<(string Name, string Path)> Files => Directory.EnumerateFiles(_folder, "*", SearchOption.AllDirectories)
        .Select(path => (Path.GetRelativePath(_folder, path).Replace('\\', '/'), path));

    public IEnumerable<JObject> Units => Lessons.SelectTokens("paths[*].units[*]").OfType<JObject>();

    public IEnumerable<JObject> LessonEntries => Units.SelectMany(static unit => unit.SelectTokens("lessons[*]")).OfType<JObject>();

    /// <summary>Checks all rules. A file that can't be read is named once, and the others are checked all the same.</summary>
    /// <param name="isNew">It was made a moment ago, so nothing can have damaged its files.</param>
    public IEnumerable<Fault> FindFaults(bool isNew = false)
    {
        string[] leading = IsUnread(LessonsFile) ? [LessonsFile] : [LessonsFile, ShippedCatalog, MainCatalog];
        foreach (var file in leading.Where(file => !Has(file)))
        {
            _unread[file] = new(file, "", "there is no such file");
        }

        var rules = leading.Any(IsUnread) ? RulesForParts : Rules;
        var found = rules.Where(rule => !isNew || rule is not FilesCanBeRead).SelectMany(rule => rule.Check(this)).ToArray(); // The rules read, too.
        return [.. _unread.Values.OrderBy(static fault => fault.File, StringComparer.Ordinal), .. found.Where(fault => !IsUnread(fault.File))];
    }

    public bool Has(string file) => _files.Contains(file.TrimStart('/'));

    /// <summary>Some file can't be read, so nobody knows all that is named.</summary>
    public bool HasUnread => !_unread.IsEmpty;

    /// <summary>It is there, but nobody can tell what it says.</summary>
    public bool IsUnread(string file) => _unread.ContainsKey(file);

    /// <summary>Empty when it can't be read.</summary>
    public JObject Read(string file) => Take(file, JObject.Parse, otherwise: []);

    public IEnumerable<string> AddressesIn(string catalog) => FilesIn(catalog).Keys;

    /// <summary>The file of each address, as it is called in the pack.</summary>
    public IReadOnlyDictionary<string, string> FilesIn(string catalog)
    {
        return Has(catalog) ? Take(catalog, ReadFiles, otherwise: []) : [];

        Dictionary<string, string> ReadFiles(string text)
        {
            var assets = JObject.Parse(text)["assets"] as JObject ?? throw new UnreadableEntryException("assets", "here belongs what the catalog lists");
            return assets.Properties().ToDictionary(static asset => asset.Name, asset => Beside(catalog, $"{asset.Value.SelectToken("file")}"));
        }
    }

    /// <summary>All of them, by their names in the pack.</summary>
    public IEnumerable<string> AllCatalogs => Activities.Keys.SelectMany(CatalogsOf).Append(MainCatalog).Append(ShippedCatalog).Distinct();

    /// <summary>What the game calls a file; empty for one that it fetches by its place.</summary>
    public string FindAddress(string file) => AllCatalogs.SelectMany(FilesIn).FirstOrDefault(asset => asset.Value == file).Key ?? "";

    /// <summary>Those that an activity brings with it.</summary>
    public IEnumerable<string> CatalogsOf(int activity) =>
        Activities[activity].SelectTokens("content.catalog_paths.*").Select(static path => PlaceOf($"{path}")).Where(static path => path.Length > 0);

    public static string PlaceOf(string path) => path.Replace("{{version}}/{{platform}}", CatalogSheet.Edition, StringComparison.Ordinal).TrimStart('/');

    public static string Beside(string file, string other) => file[..(file.LastIndexOf('/') + 1)] + other;

    private static JObject ReadLessons(string text)
    {
        PackEntry.Read(text, PackFile.Read); // Refuses what the service would refuse.
        return JObject.Parse(text);
    }

    private static IMessage? ContentOf(string activity)
    {
        var json = JObject.Parse(activity);
        return ActivityKinds.Find($"{json["type"]}") is { } kind
            ? ContentText.Read(json["content"]?.ToString(Formatting.None) ?? "{}", kind, "content.", bearsUnknownNames: true)
            : null;
    }

    private T Take<T>(string file, Func<string, T> read, T otherwise)
    {
        var (value, fault) = Has(file) ? Known<(T, Fault?)>.Of(Path.Combine(_folder, file), Try) : (otherwise, new(file, "", "there is no such file"));
        if (fault is not null)
        {
            _unread[file] = fault;
        }

        return value;

        (T Value, Fault? Fault) Try(string path)
        {
            try
            {
                return (read(File.ReadAllText(path)), null);
            }
            catch (UnreadableEntryException e)
            {
                return (otherwise, new(file, e.Entry, e.Mistake));
            }
            catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException)
            {
                return (otherwise, new(file, (e as JsonReaderException)?.Path ?? "", e.Message));
            }
        }
    }
}
