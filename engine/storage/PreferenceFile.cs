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
    private bool _isRead;
    private bool _hasWarned;

    public bool Has(string key) => Find(key) is not null;

    /// <summary>A number as double, a text, or null.</summary>
    public object? Find(string key)
    {
        Read();
        return _values.GetValueOrDefault(key);
    }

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
        if (Has(key) || !_isRead)
        {
            _values.Remove(key);
            Write(() => _folder.AppendText(FileName, Line(key, null)));
        }
    }

    public void DeleteAll()
    {
        _values.Clear();
        _isRead = true;
        Write(() => _folder.Delete(FileName));
    }

    // Begins with a line break: the line before may have been cut short.
    private static string Line(string key, object? value) =>
        "\n" + Encoding.UTF8.GetString(FlatJson.Write([KeyValuePair.Create(key, value)]));

    // Another program may hold the file for a moment, so a failure is not the last word.
    private void Read()
    {
        if (_isRead)
        {
            return;
        }

        string[] lines;
        try
        {
            lines = (_folder.ReadText(FileName) ?? "").Split('\n', StringSplitOptions.RemoveEmptyEntries);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            if (!_hasWarned)
            {
                _hasWarned = true;
                Log.Warning($"The preferences can't be read now: {e.GetType().Name}.");
            }

            return;
        }

        _isRead = true;
        var changed = _values.ToArray();
        Array.ForEach(lines, Read);
        foreach (var (key, value) in changed)
        {
            _values[key] = value;
        }

        if (lines.Length > _values.Count + MostOldLines)
        {
            Write(() => _folder.WriteText(FileName, string.Concat(_values.Select(pair => Line(pair.Key, pair.Value)))));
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
