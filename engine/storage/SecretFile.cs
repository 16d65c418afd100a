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

    public SecretFile()
    {
        try
        {
            if (_folder.Read(FileName) is { } bytes)
            {
                _values = new(FlatJson.Read(UserLock.Open(bytes)));
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or JsonException)
        {
            Log.Warning($"The stored secrets can't be read, the player has to sign in again: {e.GetType().Name}.");
        }
    }

    public string? Get(string key) => _values.GetValueOrDefault(key) as string;

    public bool Set(string key, string value)
    {
        _values[key] = value;
        return Write();
    }

    public void Delete(string key)
    {
        if (_values.Remove(key))
        {
            Write();
        }
    }

    private bool Write()
    {
        try
        {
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
