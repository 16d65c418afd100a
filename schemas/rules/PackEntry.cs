using System.Text.Json;

namespace Kivo.Rules;

/// <summary>
/// One entry of a pack file, read by name. A mistake is told with its place, as in
/// "paths 1, units 2: there is no "enviroment" here".
/// </summary>
public sealed class PackEntry
{
    private static readonly JsonDocumentOptions Options = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    private readonly HashSet<string> _known = [];
    private readonly JsonElement _json;
    private readonly string _place;

    private PackEntry(JsonElement json, string place) => (_json, _place) = (json, place);

    /// <exception cref="UnreadableEntryException">Names the first entry that is nothing for its place.</exception>
    public static T Read<T>(string text, Func<PackEntry, T> read)
    {
        try
        {
            using var document = JsonDocument.Parse(text, Options);
            return new PackEntry(document.RootElement, "").Read(read);
        }
        catch (JsonException e)
        {
            throw new UnreadableEntryException("", e.Message, e);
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

    public T? Part<T>(string name, Func<PackEntry, T> read)
        where T : class => Find(name) is { } part ? new PackEntry(part, PlaceOf(name)).Read(read) : null;

    /// <summary>A list that is left out is an empty one.</summary>
    public IReadOnlyList<T> List<T>(string name, Func<PackEntry, T> read) =>
        [.. Items(name).Select((item, index) => new PackEntry(item, PlaceOf($"{name} {index + 1}")).Read(read))];

    public IReadOnlyList<string> Texts(string name) => [.. Items(name).Select(item => item.ValueKind == JsonValueKind.String
        ? item.GetString()!
        : throw Mistake($"\"{name}\" holds texts."))];

    public IReadOnlyList<int> Numbers(string name) =>
        [.. Items(name).Select(item => item.ValueKind == JsonValueKind.Number && item.TryGetInt32(out var number)
            ? number
            : throw Mistake($"\"{name}\" holds whole numbers."))];

    private T Read<T>(Func<PackEntry, T> read)
    {
        if (_json.ValueKind != JsonValueKind.Object)
        {
            throw Mistake("an entry in curly braces is needed here.");
        }

        var result = read(this);
        foreach (var property in _json.EnumerateObject())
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
        return _json.TryGetProperty(name, out var value) ? value : null;
    }

    private string PlaceOf(string name) => _place.Length > 0 ? $"{_place}, {name}" : name;

    private UnreadableEntryException Mistake(string mistake) => new(_place, mistake);
}
