using System.Text.Json;
using Google.Protobuf;
using Google.Protobuf.Reflection;

namespace Kivo.Rules;

/// <summary>Reads an activity's content from its file, and says which entry can't be read.</summary>
public static class ContentText
{
    private static readonly JsonParser Lenient = new(JsonParser.Settings.Default.WithIgnoreUnknownFields(true));

    /// <param name="json">The content alone.</param>
    /// <param name="kind">What it should be.</param>
    /// <param name="place">What stands before the name of each entry, as in "content.".</param>
    /// <param name="bearsUnknownNames">They are no mistake.</param>
    /// <exception cref="UnreadableEntryException">Names the first entry that is nothing for its place.</exception>
    public static IMessage Read(string json, MessageDescriptor kind, string place = "", bool bearsUnknownNames = false)
    {
        var parser = bearsUnknownNames ? Lenient : JsonParser.Default;
        try
        {
            return parser.Parse(json, kind);
        }
        catch (Exception e) when (IsMistake(e))
        {
            using var content = JsonDocument.Parse(json);
            var (entry, mistake) = FindMistake(parser, content.RootElement, kind, place) ?? (place.TrimEnd('.'), e.Message);
            throw new UnreadableEntryException(entry, mistake, e);
        }
    }

    /// <summary>The message of a parser names no place: so each entry is read alone.</summary>
    private static (string Entry, string Mistake)? FindMistake(JsonParser parser, JsonElement part, MessageDescriptor kind, string place)
    {
        if (part.ValueKind != JsonValueKind.Object)
        {
            return null;
        }

        foreach (var entry in part.EnumerateObject())
        {
            var field = kind.FindFieldByName(entry.Name);
            foreach (var (name, value, text) in ItemsOf(entry, field, place))
            {
                if (TryRead(parser, $"{{{JsonSerializer.Serialize(entry.Name)}:{text}}}", kind) is { } mistake)
                {
                    var within = field is { FieldType: FieldType.Message, IsMap: false } ? FindMistake(parser, value, field.MessageType, $"{name}.") : null;
                    return within ?? (name, mistake);
                }
            }
        }

        return null;
    }

    /// <returns>Each item of a list, or the entry itself, with a text that can be read alone.</returns>
    private static IEnumerable<(string Name, JsonElement Value, string Text)> ItemsOf(JsonProperty entry, FieldDescriptor? field, string place) =>
        field is { IsRepeated: true, IsMap: false } && entry.Value.ValueKind == JsonValueKind.Array
            ? entry.Value.EnumerateArray().Select((value, i) => ($"{place}{entry.Name}[{i}]", value, $"[{value.GetRawText()}]"))
            : [(place + entry.Name, entry.Value, entry.Value.GetRawText())];

    private static string? TryRead(JsonParser parser, string json, MessageDescriptor kind)
    {
        try
        {
            parser.Parse(json, kind);
            return null;
        }
        catch (Exception e) when (IsMistake(e))
        {
            return e.Message;
        }
    }

    private static bool IsMistake(Exception e) =>
        e is InvalidProtocolBufferException or InvalidJsonException or FormatException or InvalidOperationException or ArgumentException;
}
