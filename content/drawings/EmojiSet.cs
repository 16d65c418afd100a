using ContentPack.Building;
using Newtonsoft.Json.Linq;

namespace ContentPack.Drawings;

/// <summary>The drawings of things, animals and faces, by their names in the package of pictures.</summary>
public sealed class EmojiSet(string path)
{
    /// <summary>The side of a drawing at its natural size.</summary>
    public const int Size = 128;

    private readonly JObject _set = JObject.Parse(File.ReadAllText(path));

    /// <summary>The shapes alone, in a box of 32, to be put into another drawing.</summary>
    /// <exception cref="SourceException">There is no drawing of that name.</exception>
    public string ShapesOf(string name, string file, string entry)
    {
        // Some names are only second names of a drawing.
        var real = (string?)_set["aliases"]?[name]?["parent"] ?? name;
        return (string?)_set["icons"]?[real]?["body"] ??
               throw new SourceException(file, entry, $"there is no drawing '{name}' in the package @iconify-json/fluent-emoji-flat");
    }

    public string DrawingOf(string name, string file, string entry) =>
        $"""<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 32 32" width="{Size}" height="{Size}">{ShapesOf(name, file, entry)}</svg>""";
}
