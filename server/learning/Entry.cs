using System.Text.Json;

namespace Kivo.Server.Learning;

/// <summary>
/// One entry of a pack file, read by name. A mistake is told with its place, as in
/// "lessons.json, paths 1, units 2: there is no "enviroment" here".
/// </summary>
internal sealed class Entry(JsonElement json, string place)
{
    private readonly HashSet<string> _known = [];

    public static T ReadFile<T>(string folder, string name, Func<Entry, T> read)
    {
        try
        {
            using var document = JsonDocument.Parse(
                File.ReadAllText(Path.Combine(folder, name)),
                new JsonDocumentOptions { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true });
            return new Entry(document.RootElement, name).Read(read);
        }
        catch (JsonException e)
        {
            throw new ContentPackException(name, e.Message);
        }
        catch (Exception e) when (e is FileNotFoundException or DirectoryNotFoundException)
        {
            throw new ContentPackException(name, $"the file is missing in the content pack {folder}.");
        }
    }

    public string Text(string name) => Find(name) is { ValueKind: JsonValueKind.String } text
        ? text.GetString()! // a text is never null
        : throw Mistake($"\"{name}\" needs a text.");

    public string Text(string name, string otherwise) => Find(name) is null ? otherwise : Text(name);

    public int Number(string name) =>
        Find(name) is { ValueKind: JsonValueKind.Number } number && number.TryGetInt32(out var value)
            ? value
            : throw Mistake($"\"{name}\" needs a whole number.");

    public int Number(string name, int otherwise) => Find(name) is null ? otherwise : Number(name);

    public bool Flag(string name) => Find(name)?.ValueKind switch
    {
        null or JsonValueKind.False => false,
        JsonValueKind.True => true,
        _ => throw Mistake($"\"{name}\" is true or false."),
    };

    /// <summary>The text of a part that somebody else reads.</summary>
    public string Raw(string name) => Find(name)?.GetRawText() ?? throw Mistake($"\"{name}\" is missing.");

    public T? Part<T>(string name, Func<Entry, T> read)
        where T : class => Find(name) is { } part ? new Entry(part, $"{place}, {name}").Read(read) : null;

    /// <summary>A list that is left out is an empty one.</summary>
    public IReadOnlyList<T> List<T>(string name, Func<Entry, T> read) =>
        [.. Items(name).Select((item, index) => new Entry(item, $"{place}, {name} {index + 1}").Read(read))];

    public IReadOnlyList<string> Texts(string name) => [.. Items(name).Select(item => item.ValueKind == JsonValueKind.String
        ? item.GetString()!
        : throw Mistake($"\"{name}\" holds texts."))];

    public IReadOnlyList<int> Numbers(string name) =>
        [.. Items(name).Select(item => item.ValueKind == JsonValueKind.Number && item.TryGetInt32(out var number)
            ? number
            : throw Mistake($"\"{name}\" holds whole numbers."))];

    private T Read<T>(Func<Entry, T> read)
    {
        if (json.ValueKind != JsonValueKind.Object)
        {
            throw Mistake("an entry in curly braces is needed here.");
        }

        var result = read(this);
        foreach (var property in json.EnumerateObject())
        {
            if (!_known.Contains(property.Name))
            {
                throw Mistake($"there is no \"{property.Name}\" here.");
            }
        }

        return result;
    }

    private IEnumerable<JsonElement> Items(string name) => Find(name) switch
    {
        null => [],
        { ValueKind: JsonValueKind.Array } list => list.EnumerateArray(),
        _ => throw Mistake($"\"{name}\" is a list."),
    };

    private JsonElement? Find(string name)
    {
        _known.Add(name);
        return json.TryGetProperty(name, out var value) ? value : null;
    }

    private ContentPackException Mistake(string mistake) => new(place, mistake);
}
