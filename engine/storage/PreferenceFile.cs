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
        foreach (var line in ReadFile().Split('\n', StringSplitOptions.RemoveEmptyEntries))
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

    // Begins with a line break: the line before may have been cut short.
    private static string Line(string key, object? value) =>
        "\n" + Encoding.UTF8.GetString(FlatJson.Write([KeyValuePair.Create(key, value)]));

    private string ReadFile()
    {
        try
        {
            return _folder.ReadText(FileName) ?? "";
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The preferences can't be read and begin anew: {e.GetType().Name}.");
            return "";
        }
    }

    private void Read(string line)
    {
        try
        {
            foreach (var (key, value) in FlatJson.Read(Encoding.UTF8.GetBytes(line)))
            {
                _values.Remove(key);
                if (value is not null)
                {
                    _values[key] = value;
                }
            }
        }
        catch (JsonException)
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
