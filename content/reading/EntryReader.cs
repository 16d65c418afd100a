using System.Collections;
using System.Globalization;
using System.Reflection;
using ContentPack.Building;
using YamlDotNet.Core;
using YamlDotNet.RepresentationModel;

namespace ContentPack.Reading;

/// <summary>
/// Reads a YAML source into records. A record is written as "name: value" lines, or in one line as "fish | Is it a fish? |
/// yes". A list is a YAML list, or lines of a text, or "sun tree" for what is named by ids, or "a sun; the sun" for texts.
/// </summary>
/// <param name="file">Relative to content/.</param>
/// <param name="names">What is named by an id, such as words.</param>
public sealed class EntryReader(string file, IReadOnlyDictionary<Type, IDictionary> names)
{
    private const string Parts = " | ";

    /// <exception cref="SourceException">It is no YAML.</exception>
    public static YamlMappingNode Parse(string file, string text)
    {
        try
        {
            var yaml = new YamlStream();
            yaml.Load(new StringReader(text));
            return yaml.Documents is [{ RootNode: YamlMappingNode root }]
                ? root
                : throw new SourceException($"content/{file}", "", "it needs lines like \"environment: japan_1\"");
        }
        catch (Exception e) when (e is YamlException or InvalidOperationException)
        {
            var tab = Array.FindIndex(text.Split('\n'), static line => line[..^line.TrimStart().Length].Contains('\t'));
            if (tab >= 0)
            {
                throw new SourceException($"content/{file}, line {tab + 1}", "", "a tab stands at its beginning; only blanks may stand there");
            }

            throw e is YamlException mistake
                ? new SourceException($"content/{file}, line {mistake.Start.Line}", "", Explain(e.Message))
                : new SourceException($"content/{file}", "", "a bracket begins somewhere in here that has no end");
        }
    }

    private static string Explain(string error)
    {
        return Says("quoted scalar") ? "a quotation mark begins a text here that has no end"
            : Says("invalid mapping") || Says("Mapping values") ? "a text with a colon in it needs quotes around it, as in title: \"Zoo: a visit\""
            : Says("block") ? "this line begins too far left or right of its neighbours, or the \"-\" is missing with which each entry of a list begins"
            : $"this can't be read; is it a text file, written like its neighbours? ({error})";

        bool Says(string words) => error.Contains(words, StringComparison.Ordinal);
    }

    public T Read<T>(YamlNode node) => Read<T>(node, new Place(file, "", 1));

    public T Read<T>(YamlNode node, Place place) => (T)Read(typeof(T), node, place);

    private object Read(Type type, YamlNode node, Place place)
    {
        place = place with { Line = Math.Max(place.Line, node.Start.Line) };
        if (type == typeof(Entry))
        {
            return new Entry(this, node, place);
        }

        if (ItemOf(type) is { } item)
        {
            return ReadList(item, node, place);
        }

        return (node, type.IsGenericType) switch
        {
            (YamlMappingNode map, true) => ReadDictionary(type.GetGenericArguments()[1], map, place),
            (YamlMappingNode map, false) => ReadRecord(type, map, place),
            (YamlScalarNode text, _) => ReadText(type, (text.Value ?? "").Trim(), place),
            _ => throw place.Mistake("there is a list here where one thing belongs"),
        };
    }

    private Array ReadList(Type item, YamlNode node, Place place)
    {
        var items = node switch
        {
            YamlSequenceNode list => list.Select((part, index) => Read(item, part, place with { Entry = Join(place.Entry, $"{index + 1}") })),
            YamlScalarNode { Style: ScalarStyle.Plain } lines when lines.End.Line > lines.Start.Line && !IsNamed(item) && item != typeof(string) =>
                throw place.Mistake("several lines need a \"|\" behind the colon above them, as in \"words: |\""),
            YamlScalarNode { Style: ScalarStyle.Literal } lines => ReadItems(item, lines.Value ?? "", place with { Line = place.Line + 1 }), // Below the "|".
            YamlScalarNode text => ReadItems(item, text.Value ?? "", place),
            _ => throw place.Mistake("this is a list: each entry begins with a \"-\""),
        };
        var found = items.ToArray();
        var array = Array.CreateInstance(item, found.Length);
        found.CopyTo(array, 0);
        return array;
    }

    private IEnumerable<object> ReadItems(Type item, string text, Place place)
    {
        if (ItemOf(item) is { } inner)
        {
            // Words stand beside each other on a line; whatever needs a line itself is parted by an empty one.
            var end = IsNamed(inner) ? "\n" : "\n\n";
            return text.Split(end, StringSplitOptions.RemoveEmptyEntries)
                .Select((part, index) => ReadList(inner, new YamlScalarNode(part), end == "\n" ? place with { Line = place.Line + index } : place));
        }

        var between = IsNamed(item) ? ' ' : item == typeof(string) ? ';' : '\n';
        return
            from line in text.Split('\n').Index()
            from part in line.Item.Split(between, StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
            select ReadText(item, part, place with { Line = place.Line + line.Index });
    }

    private object ReadDictionary(Type type, YamlMappingNode map, Place place)
    {
        var dictionary = typeof(Dictionary<,>).MakeGenericType(typeof(string), type);
        var result = (IDictionary)Activator.CreateInstance(dictionary)!; // It has such a constructor.
        foreach (var (name, value) in map)
        {
            result.Add($"{name}", Read(type, value, place with { Entry = Join(place.Entry, $"{name}") }));
        }

        return result;
    }

    private object ReadRecord(Type type, YamlMappingNode map, Place place)
    {
        var members = MembersOf(type, place);
        var known = members.ToDictionary(static member => NameOf(member));
        foreach (var name in map.Children.Keys)
        {
            if (!known.ContainsKey($"{name}"))
            {
                throw (place with { Line = name.Start.Line }).Mistake($"there is no \"{name}\" here, only {string.Join(", ", known.Keys)}");
            }
        }

        return Make(type, place, members.Select(ReadMember));

        object? ReadMember(ParameterInfo member)
        {
            var name = NameOf(member);
            return map.Children.TryGetValue(name, out var value) && value is not YamlScalarNode { Value: null or "" }
                ? Read(member.ParameterType, value, place with { Entry = Join(place.Entry, name) })
                : DefaultOf(member, place);
        }
    }

    private object ReadText(Type type, string text, Place place)
    {
        if (names.TryGetValue(type, out var known))
        {
            return known[text] ?? throw place.Mistake($"there is no {type.Name.ToLowerInvariant()} \"{text}\"{Spelling.Hint(text, known.Keys.Cast<string>())}");
        }

        if (type == typeof(string))
        {
            return text;
        }

        if (type == typeof(bool))
        {
            return text is "yes" or "no" ? text == "yes" : throw place.Mistake($"\"{text}\" should be yes or no");
        }

        if (type == typeof(int) || type == typeof(double))
        {
            return double.TryParse(text, CultureInfo.InvariantCulture, out var number)
                ? Convert.ChangeType(number, type, CultureInfo.InvariantCulture)
                : throw place.Mistake($"\"{text}\" should be a number");
        }

        if (type.IsEnum)
        {
            return Enum.TryParse(type, text, ignoreCase: true, out var value)
                ? value
                : throw place.Mistake($"\"{text}\" should be one of {string.Join(", ", Enum.GetNames(type)).ToLowerInvariant()}");
        }

        return ReadLine(type, text, place);
    }

    /// <summary>A record in one line, its parts in their order.</summary>
    private object ReadLine(Type type, string text, Place place)
    {
        var members = MembersOf(type, place);
        var between = type.GetCustomAttribute<PartsAttribute>()?.Between ?? Parts;
        var parts = text.Length == 0 ? [] : text.Split(between, members.Length + 1, StringSplitOptions.TrimEntries);
        if (parts.Length > members.Length)
        {
            throw place.Mistake($"\"{text}\" has too many parts: {Form(members, between)}");
        }

        return Make(type, place, members.Select((member, index) => index < parts.Length
            ? Read(member.ParameterType, new YamlScalarNode(parts[index]), place with { Entry = Join(place.Entry, NameOf(member)) })
            : member.HasDefaultValue ? member.DefaultValue : throw place.Mistake($"\"{text}\" needs the parts {Form(members, between)}")));
    }

    /// <summary>Such things stand beside each other on a line.</summary>
    private bool IsNamed(Type item) => names.ContainsKey(item) || item.IsPrimitive;

    private static object Make(Type type, Place place, IEnumerable<object?> values)
    {
        var made = type.GetConstructors()[0].Invoke([.. values]);
        if (made is Placed placed)
        {
            placed.Place = place;
        }

        return made;
    }

    private static object? DefaultOf(ParameterInfo member, Place place) =>
        member.HasDefaultValue ? member.DefaultValue : throw place.Mistake($"it needs \"{NameOf(member)}\"");

    private static ParameterInfo[] MembersOf(Type type, Place place) => type.GetConstructors() is [var only]
        ? only.GetParameters()
        : throw place.Mistake($"{type.Name} can't be read from a source; it takes a record");

    private static string Form(IEnumerable<ParameterInfo> members, string between) =>
        string.Join(between, members.Select(static member => member.HasDefaultValue ? $"({NameOf(member)})" : NameOf(member)));

    private static string NameOf(ParameterInfo member) => JsonNameOf(member.Name ?? "");

    private static string JsonNameOf(string name) => char.ToLowerInvariant(name[0]) + name[1..];

    private static string Join(string entry, string name) => entry.Length == 0 ? name : $"{entry}, {name}";

    private static Type? ItemOf(Type type) =>
        type.IsGenericType && type.GetGenericTypeDefinition() == typeof(IReadOnlyList<>) ? type.GetGenericArguments()[0] : null;
}
