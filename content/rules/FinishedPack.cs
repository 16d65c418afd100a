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
        new FilesAreThere(),
        new FilesCanBeRead(),
        new IdsAreUsedOnce(),
        new LessonsCanBePlayed(),
        new WordsAreComplete(),
        new WorldsAreKnown(),
    ];

    // Whether a name is known to its kind is no question here: the maker wrote them from the message itself.
    private static readonly JsonParser Parser = new(JsonParser.Settings.Default.WithIgnoreUnknownFields(true));

    private readonly string _folder;
    private readonly Lazy<Dictionary<int, IMessage?>> _contents;

    public FinishedPack(string folder)
    {
        _folder = folder;
        Lessons = Read("lessons.json");
        Activities = Directory.GetFiles(Path.Combine(folder, "activities"), "*.json").AsParallel()
            .Select(file => (Number: int.Parse(Path.GetFileNameWithoutExtension(file), CultureInfo.InvariantCulture), Content: Read($"activities/{Path.GetFileName(file)}")))
            .ToDictionary(static activity => activity.Number, static activity => activity.Content);
        _contents = new(() => Activities.AsParallel().Select(static activity => (activity.Key, Content: ContentOf(activity.Value))).ToDictionary(static activity => activity.Key, static activity => activity.Content));
        MainCatalog = $"{Catalogs.MainCatalog.FolderOf($"{Lessons["locale"]}")}/catalog.json";
        Shared = AddressesIn("shipped/catalog.json").Concat(AddressesIn(MainCatalog)).ToHashSet();
    }

    public JToken Lessons { get; }

    /// <summary>What the game gets of each activity; null where there is no such kind.</summary>
    public IReadOnlyDictionary<int, IMessage?> Contents => _contents.Value;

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
    public IEnumerable<Fault> FindFaults() => Rules.SelectMany(rule => rule.Check(this));

    public bool Has(string file) => File.Exists(Path.Combine(_folder, file.TrimStart('/')));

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

    public IEnumerable<string> AddressesIn(string catalog) =>
        Has(catalog) ? ((JObject)Read(catalog)["assets"]!).Properties().Select(static asset => asset.Name) : []; // Each catalog has assets.

    private static IMessage? ContentOf(JToken activity) =>
        ActivityKinds.Find($"{activity["type"]}") is { } kind ? Parser.Parse(activity["content"]?.ToString(Formatting.None) ?? "{}", kind) : null;
}
