using System.Collections.Concurrent;
using System.Text.RegularExpressions;
using ContentPack.Building;
using ContentPack.Drawings;
using ContentPack.People;
using ContentPack.Reading;
using ContentPack.Speech;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace ContentPack;

/// <summary>The folder of the sources and what is read from it.</summary>
public sealed class Sources
{
    // Where two branches are joined, a name may come to stand twice, and the last one would count.
    private static readonly JsonLoadSettings NamesOnce = new() { DuplicatePropertyNameHandling = DuplicatePropertyNameHandling.Error };
    // Of what is said in the game.
    private static readonly string[] Texts = ["worlds", "words", "voices", "games"];

    private static readonly JsonSerializer KnownNames = new() { MissingMemberHandling = MissingMemberHandling.Error };

    private readonly Lazy<EmojiSet> _emoji;
    private readonly Lazy<PeopleDrawings> _people;
    private readonly Lazy<Recordings> _recordings;
    private readonly ConcurrentDictionary<string, FigureDrawing> _figures = [];

    public Sources(string folder)
    {
        Folder = folder;
        Packages = new NodePackages(folder);
        _emoji = new(() => new EmojiSet(this));
        _people = new(() => new PeopleDrawings(this));
        _recordings = new(() => new Recordings(Path.Combine(folder, "voices")));
    }

    public string Folder { get; }
    public NodePackages Packages { get; }
    public EmojiSet Emoji => _emoji.Value;
    public PeopleDrawings People => _people.Value;
    public Recordings Recordings => _recordings.Value;

    public FigureDrawing FigureOf(string name) => _figures.GetOrAdd(name, name => new FigureDrawing(this, name));

    /// <summary>The sources of the checkout in which this program was built, wherever it is started.</summary>
    public static Sources Find()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder is not null; folder = folder.Parent)
        {
            var sources = Path.Combine(folder.FullName, "content");
            if (File.Exists(Path.Combine(sources, "package.json")))
            {
                return new Sources(sources);
            }
        }

        throw new SourceException("content/package.json", "", "the builder finds its sources only from where it was built");
    }

    public string PathOf(string file) => Path.Combine(Folder, file);

    /// <summary>Without hidden ones: Macs and editors leave a ".farm.yaml" beside the "farm.yaml" that somebody writes.</summary>
    public IEnumerable<string> FilesOf(string folder, string pattern) =>
        Directory.EnumerateFiles(PathOf(folder), pattern, new EnumerationOptions()).Order(StringComparer.Ordinal);

    /// <summary>A list in which no two entries share one of these names.</summary>
    public T[] ReadList<T>(string file, params IEnumerable<Func<T, object>> names) => CheckNames(file, Read<T[]>(file), names);

    /// <summary>The same for all lists of a folder together.</summary>
    public T[] ReadLists<T>(string folder, params IEnumerable<Func<T, object>> names) =>
        CheckNames(folder, [.. FilesOf(folder, "*.json").SelectMany(file => Read<T[]>(Path.GetRelativePath(Folder, file)))], names);

    /// <summary>The first line of the texts that has these words, for whoever has to mend it.</summary>
    /// <param name="words">As they are written there.</param>
    /// <param name="near">A place in the file that is to be searched before all others.</param>
    internal Place? Locate(string words, string near = "")
    {
        var whole = new Regex($@"\b{Regex.Escape(words)}\b", RegexOptions.IgnoreCase);
        var files = Texts.SelectMany(folder => Directory.EnumerateFiles(PathOf(folder), "*", new EnumerationOptions { RecurseSubdirectories = true }))
            .Where(static file => Path.GetExtension(file) is ".yaml" or ".txt" or ".json" or ".cs").Order(StringComparer.Ordinal)
            .OrderByDescending(file => near.StartsWith($"content/{Path.GetRelativePath(Folder, file)}", StringComparison.Ordinal));
        foreach (var file in files)
        {
            var line = Array.FindIndex(File.ReadAllLines(file), whole.IsMatch);
            if (line >= 0)
            {
                return new Place(Path.GetRelativePath(Folder, file), "", line + 1);
            }
        }

        return null;
    }

    public T Read<T>(string file)
    {
        try
        {
            using var reader = new JsonTextReader(File.OpenText(PathOf(file)));
            return JToken.Load(reader, NamesOnce).ToObject<T>(KnownNames) ?? throw new SourceException($"content/{file}", "", "the file is empty");
        }
        catch (JsonException e)
        {
            throw new SourceException($"content/{file}", "", e.Message);
        }
    }

    private static T[] CheckNames<T>(string place, T[] entries, IEnumerable<Func<T, object>> names) =>
        names.SelectMany(entries.GroupBy).FirstOrDefault(static same => same.Skip(1).Any()) is { } twice
            ? throw new SourceException($"content/{place}", $"\"{twice.Key}\"", "two entries are called so")
            : entries;
}
