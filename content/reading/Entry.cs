using ContentPack.Building;
using YamlDotNet.RepresentationModel;

namespace ContentPack.Reading;

/// <summary>A part of a YAML source that is read later, by whoever knows its form.</summary>
public sealed class Entry(EntryReader reader, YamlNode node, Place place)
{
    // Asked for hundreds of words, and only after all titles were taken out.
    private readonly Lazy<HashSet<string>> _words = new(() =>
        [.. node.AllNodes.OfType<YamlScalarNode>()
            .SelectMany(static text => (text.Value ?? "").Split([' ', '\n', ';'], StringSplitOptions.RemoveEmptyEntries))]);

    public SourceException Mistake(string rule) => place.Mistake(rule);

    /// <exception cref="SourceException">It has another form, or names a word that doesn't exist.</exception>
    public T Read<T>() => reader.Read<T>(node, place);

    /// <summary>The only thing in here, by its name: <c>- art: flower</c> is "art" with "flower" in it.</summary>
    public (string Name, Entry Content) Open() => node is YamlMappingNode { Children: [var only] }
        ? ($"{only.Key}", new Entry(reader, only.Value, place with { Entry = $"{place.Entry}, {only.Key}", Line = only.Key.Start.Line }))
        : throw Mistake("it begins with its kind and a colon, as in \"- art: flower\"");

    /// <summary>Takes a text out that doesn't belong to the form of the rest.</summary>
    public string? Take(string name)
    {
        if (node is not YamlMappingNode map || !map.Children.TryGetValue(name, out var text))
        {
            return null;
        }

        map.Children.Remove(name);
        return $"{text}";
    }

    /// <summary>Whether a word is named anywhere in here.</summary>
    public bool Names(string id) => _words.Value.Contains(id);
}
