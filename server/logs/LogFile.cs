using System.Text;

namespace Kivo.Server.Logs;

/// <summary>
/// A file of lines that a person can read. A record that comes again is written once: the game sends a record
/// up to six times.
/// </summary>
internal sealed class LogFile(string path)
{
    private const int Remembered = 256 * 1024;
    private const long MostBytes = 8 * 1024 * 1024;

    private readonly Lock _lock = new();
    // The end of the file itself tells what was written, so that a restart forgets nothing.
    private string? _end;

    /// <summary>The id stands somewhere in the line; it is empty for a record without one.</summary>
    public void Write(string id, string line)
    {
        lock (_lock)
        {
            _end ??= ReadEnd();
            if (id.Length > 0 && _end.Contains(id, StringComparison.Ordinal))
            {
                return;
            }

            if (File.Exists(path) && new FileInfo(path).Length > MostBytes)
            {
                File.Move(path, path + ".old", overwrite: true);
            }

            File.AppendAllText(path, line + "\n");
            _end += line + "\n";
            if (_end.Length > 2 * Remembered)
            {
                _end = _end[^Remembered..];
            }
        }
    }

    private string ReadEnd()
    {
        if (!File.Exists(path))
        {
            return "";
        }

        using var file = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
        file.Seek(-Math.Min(Remembered, file.Length), SeekOrigin.End);
        using var reader = new StreamReader(file, Encoding.UTF8);
        return reader.ReadToEnd();
    }
}
