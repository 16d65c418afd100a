using System.Text.Json;

namespace Zerin.Engine;

/// <summary>
/// The file behind <see cref="Secrets"/>: readable by its owner only and, on Windows, also encrypted for that user.
/// </summary>
internal sealed class SecretFile
{
    private const string FileName = "secrets";

    private readonly Folder _folder = Folders.Current.Persistent;
    private readonly Dictionary<string, object?> _values = [];
    private bool _isRead;

    public string? Get(string key)
    {
        Read();
        return _values.GetValueOrDefault(key) as string;
    }

    public bool Set(string key, string value)
    {
        Read();
        _values[key] = value;
        return Write();
    }

    // Another program may hold the file for a moment, so a failure is not the last word.
    private void Read()
    {
        if (_isRead)
        {
            return;
        }

        try
        {
            foreach (var (key, value) in _folder.Read(FileName) is { } bytes ? FlatJson.Read(UserLock.Open(bytes)) : [])
            {
                _values.TryAdd(key, value);
            }

            _isRead = true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or JsonException)
        {
            Log.Warning($"The stored secrets can't be read now: {e.GetType().Name}.");
        }
    }

    private bool Write()
    {
        try
        {
            if (!_isRead)
            {
                // Whoever knows how to open it finds everything in it.
                _folder.Move(FileName, $"{FileName}-unreadable-{Guid.NewGuid():N}");
                _isRead = true;
            }

            _folder.WriteForOwner(FileName, UserLock.Close(FlatJson.Write(_values)));
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"A secret can't be stored and only lasts until the end of the program: {e.GetType().Name}.");
            return false;
        }
    }
}
