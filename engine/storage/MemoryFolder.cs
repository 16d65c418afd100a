/*
 * Keeps each file as a byte array in a concurrent dictionary, under the name that Inside gives.
 * Bytes are copied on the way in and out, so no caller holds a stored array.
 */
using System.Collections.Concurrent;
using System.Text;

namespace Zerin.Engine;

/// <summary>Files that are gone with the program. Several threads may use it, like a folder on disk.</summary>
public sealed class MemoryFolder : Folder
{
    private readonly ConcurrentDictionary<string, byte[]> _files = new();

    public override bool Exists(string name) => _files.ContainsKey(Inside(name));

    public override byte[]? Read(string name) => _files.GetValueOrDefault(Inside(name))?.ToArray();

    public override void Write(string name, ReadOnlySpan<byte> bytes) => _files[Inside(name)] = bytes.ToArray();

    public override void AppendText(string name, string text)
    {
        var added = Encoding.UTF8.GetBytes(text);
        // The lambda can run again when another thread changes the entry, so it builds a new array
        // and leaves the old one alone.
        _files.AddOrUpdate(Inside(name), added, (_, old) => [.. old, .. added]);
    }

    public override void Move(string from, string to)
    {
        if (_files.TryRemove(Inside(from), out var bytes))
        {
            _files[Inside(to)] = bytes;
        }
    }

    public override void Delete(string name) => _files.TryRemove(Inside(name), out _);

    public override IReadOnlyList<string> List(string below = "")
    {
        // The slash keeps "ab/x" out of the list for "a".
        var start = Inside(below) is { Length: > 0 } folder ? folder + "/" : "";
        return _files.Keys.Where(name => name.StartsWith(start, StringComparison.Ordinal)).Order(StringComparer.Ordinal).ToArray();
    }
}
