using System.Text;
using System.Text.Json;

namespace Zerin.Engine;

/// <summary>
/// The file behind <see cref="Preferences"/>. Each change adds one line: that is quick enough for a slider that is
/// being dragged, and whatever cuts the program short, all earlier lines stay whole.
/// </summary>
internal sealed class PreferenceFile
{
    private const string FileName = "preferences.jsonl";

    // Old lines are cleared out at the start, once they outnumber the values by far.
    private const int MostOldLines = 1000;

    private readonly Folder _folder = Folders.Current.Persistent;
    private readonly Dictionary<string, object> _values = [];

    public PreferenceFile()
    {
        var lineCount = 0;
        foreach (var line in (_folder.ReadText(FileName) ?? "").Split('\n', StringSplitOptions.RemoveEmptyEntries))
        {
            lineCount++;
            Read(line);
        }

        if (lineCount > _values.Count + MostOldLines)
        {
            Write(() => _folder.WriteText(FileName, string.Concat(_values.Select(pair => Line(pair.Key, pair.Value)))));
        }
    }

    public bool Has(string key) => _values.ContainsKey(key);

    /// <summary>A number as double, a text, or null.</summary>
    public object? Find(string key) => _values.GetValueOrDefault(key);

    public void Set(string key, object value)
    {
        if (!value.Equals(Find(key)))
        {
            _values[key] = value;
            Write(() => _folder.AppendText(FileName, Line(key, value)));
        }
    }

    public void Delete(string key)
    {
        if (_values.Remove(key))
        {
            Write(() => _folder.AppendText(FileName, Line(key, null)));
        }
    }

    public void DeleteAll()
    {
        _values.Clear();
        Write(() => _folder.Delete(FileName));
    }

    private static string Line(string key, object? value)
    {
        using var stream = new MemoryStream();
        using (var json = new Utf8JsonWriter(stream))
        {
            json.WriteStartObject();
            switch (value)
            {
                case double number when double.IsFinite(number):
                    json.WriteNumber(key, number);
                    break;
                case string text:
                    json.WriteString(key, text);
                    break;
                default:
                    json.WriteNull(key);
                    break;
            }

            json.WriteEndObject();
        }

        // Begins with a line break: the line before may have been cut short.
        return "\n" + Encoding.UTF8.GetString(stream.ToArray());
    }

    private void Read(string line)
    {
        try
        {
            using var json = JsonDocument.Parse(line);
            foreach (var pair in json.RootElement.EnumerateObject())
            {
                _values.Remove(pair.Name);
                if (pair.Value.ValueKind == JsonValueKind.Number)
                {
                    _values[pair.Name] = pair.Value.GetDouble();
                }
                else if (pair.Value.GetString() is { } text)
                {
                    _values[pair.Name] = text;
                }
            }
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException)
        {
            Log.Warning("A line of the preferences can't be read; the value before it counts.");
        }
    }

    private static void Write(Action write)
    {
        try
        {
            write();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"A preference can't be written and only lasts until the end of the program: {e.GetType().Name}.");
        }
    }
}
