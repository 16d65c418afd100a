using System.Text.Json;

namespace Zerin.Engine;

/// <summary>
/// Names with a number, a text or null, as one line of JSON. Written by hand, since a serializer would take longer to
/// get ready than the whole start has for it.
/// </summary>
internal static class FlatJson
{
    public static byte[] Write(IEnumerable<KeyValuePair<string, object?>> values)
    {
        using var stream = new MemoryStream();
        using (var json = new Utf8JsonWriter(stream))
        {
            json.WriteStartObject();
            foreach (var (name, value) in values)
            {
                switch (value)
                {
                    case double number when double.IsFinite(number):
                        json.WriteNumber(name, number);
                        break;
                    case string text:
                        json.WriteString(name, text);
                        break;
                    default:
                        json.WriteNull(name);
                        break;
                }
            }

            json.WriteEndObject();
        }

        return stream.ToArray();
    }

    /// <exception cref="JsonException">It is something else.</exception>
    public static List<KeyValuePair<string, object?>> Read(ReadOnlyMemory<byte> bytes)
    {
        using var json = JsonDocument.Parse(bytes);
        return json.RootElement.ValueKind == JsonValueKind.Object
            ? json.RootElement.EnumerateObject().Select(static pair => KeyValuePair.Create(pair.Name, ValueOf(pair.Value))).ToList()
            : throw new JsonException("This is no JSON object.");
    }

    private static object? ValueOf(JsonElement value) => value.ValueKind switch
    {
        JsonValueKind.Number => value.GetDouble(),
        JsonValueKind.String => value.GetString(),
        JsonValueKind.Null => null,
        _ => throw new JsonException("Only numbers and texts are kept here."),
    };
}
