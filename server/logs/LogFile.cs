using System.Text;

namespace Kivo.Server.Logs;

/// <summary>
/// A file of lines that a person can read. A record that comes again is written once: the game sends a record
/// up to six times.
/// </summary>
internal sealed class LogFile(string path)
{
    private const int MostIds = 1000;
    // A number of the game's own has 36.
    private const int LongestId = 100;
    private const int EndLength = 256 * 1024;
    private const int MostTries = 100;
    private const long MostBytes = 8 * 1024 * 1024;

    private readonly Lock _lock = new();
    private readonly HashSet<string> _written = [];
    // What was written before that, by this service or one before it.
    private string? _end;

    /// <summary>The id stands somewhere in the line; it is empty for a record without one.</summary>
    public void Write(string id, string line)
    {
        id = id.Length > LongestId ? "" : id;
        lock (_lock)
        {
            _end ??= ReadEnd();
            if (id.Length > 0 && (_written.Contains(id) || _end.Contains(id, StringComparison.Ordinal)))
            {
                return;
            }

            if (File.Exists(path) && new FileInfo(path).Length > MostBytes)
            {
                File.Move(path, path + ".old", overwrite: true);
            }

            using (var file = Open(FileMode.Append))
            {
                file.Write(Encoding.UTF8.GetBytes(line + "\n"));
            }

            if (id.Length > 0 && _written.Add(id) && _written.Count > MostIds)
            {
                _written.Clear();
                _end = null;
            }
        }
    }

    private string ReadEnd()
    {
        using var file = Open(FileMode.OpenOrCreate);
        file.Seek(-Math.Min(EndLength, file.Length), SeekOrigin.End);
        using var reader = new StreamReader(file, Encoding.UTF8);
        return reader.ReadToEnd();
    }

    /// <summary>Only one game at a time has the file; a second one open beside it waits its turn.</summary>
    private FileStream Open(FileMode mode)
    {
        for (var tries = 1; ; tries++)
        {
            try
            {
                return new FileStream(path, mode, mode == FileMode.Append ? FileAccess.Write : FileAccess.ReadWrite, FileShare.None);
            }
            catch (IOException) when (tries < MostTries)
            {
                Thread.Sleep(millisecondsTimeout: 5);
            }
        }
    }
}
