using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;

namespace Kivo.Server.Logs;

/// <summary>Writes the game's events and errors to "events.jsonl" and "errors.jsonl" in the data folder, one a line.</summary>
internal sealed class LogEndpoint(string folder, TimeProvider clock)
{
    /// <summary>The game's own records have some kilobytes. Longer ones only fill the memory.</summary>
    private const int LongestRecord = 256 * 1024;

    private static readonly byte[] Written = """{"success":true,"payload":{}}"""u8.ToArray();
    private static readonly byte[] Unreadable = """{"success":false,"payload":{}}"""u8.ToArray();
    private static readonly JsonWriterOptions Readable = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    private readonly LogFile _events = new(Path.Combine(folder, "events.jsonl"));
    private readonly LogFile _errors = new(Path.Combine(folder, "errors.jsonl"));

    public async Task<byte[]> Answer(HttpRequest request)
    {
        if (request.HttpContext.Features.Get<IHttpMaxRequestBodySizeFeature>() is { IsReadOnly: false } limit)
        {
            limit.MaxRequestBodySize = LongestRecord;
        }

        using var reader = new StreamReader(request.Body, Encoding.UTF8);
        var body = await reader.ReadToEndAsync(request.HttpContext.RequestAborted);
        try
        {
            using var record = JsonDocument.Parse(Arguments(body, request.ContentType ?? ""));
            switch (request.Path.Value)
            {
                case "/ws/log/v1.0/json/Event/Log/init":
                    WriteEvents(record.RootElement);
                    return Written;
                case "/ws/log/v1.0/json/Error/Log/init":
                    WriteError(record.RootElement, request.Headers["Idempotency-Key"].ToString());
                    return Written;
                default:
                    return Unreadable;
            }
        }
        catch (JsonException)
        {
            return Unreadable;
        }
    }

    private void WriteEvents(JsonElement record)
    {
        if (record.ValueKind != JsonValueKind.Object || !record.TryGetProperty("events", out var events)
            || events.ValueKind is not (JsonValueKind.Array or JsonValueKind.Object))
        {
            throw new JsonException("There are no events.");
        }

        // One that is sent alone stands there without a list.
        foreach (var entry in events.ValueKind == JsonValueKind.Array ? [.. events.EnumerateArray()] : (JsonElement[])[events])
        {
            var id = entry.ValueKind == JsonValueKind.Object && entry.TryGetProperty("log_uuid", out var uuid) ? uuid.ToString() : "";
            _events.Write(id, Line(entry.WriteTo));
        }
    }

    private void WriteError(JsonElement record, string call) => _errors.Write(call, Line(writer =>
    {
        writer.WriteStartObject();
        writer.WriteString("received", clock.GetUtcNow());
        writer.WriteString("call", call);
        writer.WritePropertyName("error");
        record.WriteTo(writer);
        writer.WriteEndObject();
    }));

    private static string Line(Action<Utf8JsonWriter> write)
    {
        using var text = new MemoryStream();
        using (var writer = new Utf8JsonWriter(text, Readable))
        {
            write(writer);
        }

        return Encoding.UTF8.GetString(text.ToArray());
    }

    /// <summary>
    /// Cuts out the one field of the form. The game ends lines with a bare line feed and leaves out the dashes
    /// after the last boundary, which the usual readers refuse.
    /// </summary>
    private static string Arguments(string body, string contentType)
    {
        var boundary = contentType.Split("boundary=") is [_, var name] ? name.Trim('"') : throw new JsonException("This is no form.");
        var text = body.ReplaceLineEndings("\n");
        var start = text.IndexOf("\n\n", StringComparison.Ordinal) + 2;
        var end = text.LastIndexOf("\n--" + boundary, StringComparison.Ordinal);
        return end > start ? text[start..end] : throw new JsonException("The form has no field.");
    }
}
