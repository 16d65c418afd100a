using ContentPack.Building;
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

    private readonly string _folder;

    public FinishedPack(string folder)
    {
        _folder = folder;
        Lessons = Read("lessons.json");
        Activities = Directory.EnumerateFiles(Path.Combine(folder, "activities"), "*.json")
            .ToDictionary(static file => int.Parse(Path.GetFileNameWithoutExtension(file), System.Globalization.CultureInfo.InvariantCulture), file => Read($"activities/{Path.GetFileName(file)}"));
        MainCatalog = $"{Catalogs.MainCatalog.FolderOf($"{Lessons["locale"]}")}/catalog.json";
        Shared = AddressesIn("shipped/catalog.json").Concat(AddressesIn(MainCatalog)).ToHashSet();
    }

    public JToken Lessons { get; }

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
}
