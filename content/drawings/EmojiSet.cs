using System.Collections.Concurrent;
using System.Text.Json;
using ContentPack.Building;
using ContentPack.Reading;

namespace ContentPack.Drawings;

/// <summary>The drawings of things, animals and faces, by their names in the package of pictures or in the folder of our own.</summary>
public sealed class EmojiSet(Sources sources)
{
    /// <summary>The side of a drawing at its natural size.</summary>
    public const int Size = 128;

    private const string PackageName = "@iconify-json/fluent-emoji-flat";

    private readonly Package _package = Known<Package>.Of(sources.Packages.FileOf(PackageName, "icons.json"), static file => new Package(file));
    private readonly FriendsHand _hand = new(sources);

    // Many games show the same ones.
    private readonly ConcurrentDictionary<string, string> _shapes = [];

    /// <summary>Whether somebody is drawn there, and no thing.</summary>
    public bool HasFace(string name) => _hand.Knows(name);

    public (float X, float Y, float Size) EyeOf(string name) => _hand.EyeOf(name);

    public (float X, float Y, float Size)? FindEye(string name) => _hand.FindEye(name);

    /// <summary>The shapes alone, in a box of 32, to be put into another drawing.</summary>
    /// <exception cref="SourceException">There is no drawing of that name.</exception>
    public string ShapesOf(string name, string file, string entry) => _shapes.GetOrAdd(name, name =>
    {
        var own = $"pictures/{name}.svg";
        var isOurs = File.Exists(Path.Combine(sources.Folder, own));
        return _hand.Draw(name, isOurs ? ReadOurs(own) : PackageShapesOf(name, file, entry));
    });

    /// <summary>As the package has it, also where there is one of our own.</summary>
    public string PackageShapesOf(string name, string file, string entry) => _package.Find(name) ?? throw new SourceException(
        file, entry, $"neither content/pictures nor the package {PackageName} has a drawing '{name}'{Spelling.Hint(name, _package.Names)}");

    public string DrawingOf(string name, string file, string entry) =>
        $"""<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 32 32" width="{Size}" height="{Size}">{ShapesOf(name, file, entry)}</svg>""";

    private string ReadOurs(string file)
    {
        var drawing = new SceneDrawing(sources, file);
        return (drawing.Width, drawing.Height) is (32, 32)
            ? drawing.Shapes
            : throw new SourceException($"content/{file}", "", "only a part of it would be seen; draw it in a viewBox of \"0 0 32 32\"");
    }

    private sealed class Package
    {
        private readonly Dictionary<string, JsonElement> _drawings;
        private readonly Dictionary<string, JsonElement> _secondNames;

        public Package(string path)
        {
            // Only what is asked for becomes text: the package has thousands of drawings.
            var set = JsonDocument.Parse(File.ReadAllBytes(path)).RootElement;
            (_drawings, _secondNames) = (EntriesOf(set, "icons"), EntriesOf(set, "aliases"));
        }

        public IEnumerable<string> Names => _drawings.Keys;

        public string? Find(string name)
        {
            var real = _secondNames.TryGetValue(name, out var second) ? second.GetProperty("parent").GetString()! : name; // A second name has a first one.
            return _drawings.TryGetValue(real, out var drawing) ? drawing.GetProperty("body").GetString() : null;
        }

        private static Dictionary<string, JsonElement> EntriesOf(JsonElement set, string group) =>
            set.GetProperty(group).EnumerateObject().ToDictionary(static entry => entry.Name, static entry => entry.Value);
    }
}
