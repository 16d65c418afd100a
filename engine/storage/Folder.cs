using System.Text;

namespace Zerin.Engine;

/// <summary>A folder whose files are named from inside, with '/' between folders. Names that lead out of it are refused.</summary>
public abstract class Folder
{
    /// <summary>Null for a folder that is only in memory.</summary>
    public virtual string? Path => null;

    public abstract bool Exists(string name);

    /// <summary>Null when there is no such file.</summary>
    public abstract byte[]? Read(string name);

    public string? ReadText(string name) => Read(name) is { } bytes ? TextOf(bytes) : null;

    /// <summary>The old file stays whole until the new one is.</summary>
    public abstract void Write(string name, ReadOnlySpan<byte> bytes);

    public void WriteText(string name, string text) => Write(name, Encoding.UTF8.GetBytes(text));

    /// <summary>Like <see cref="Write"/>, for a file that no other user of this computer may read.</summary>
    public virtual void WriteForOwner(string name, ReadOnlySpan<byte> bytes) => Write(name, bytes);

    public abstract void AppendText(string name, string text);

    /// <summary>Takes the place of a file that is there already. Harmless when there is nothing to move.</summary>
    public abstract void Move(string from, string to);

    /// <summary>Harmless when there is no such file.</summary>
    public abstract void Delete(string name);

    /// <summary>The names of all files below a folder, in alphabetical order.</summary>
    public abstract IReadOnlyList<string> List(string below = "");

    /// <summary>The name in its plain form.</summary>
    protected static string Inside(string name)
    {
        var parts = name.Replace('\\', '/').Split('/', StringSplitOptions.RemoveEmptyEntries);
        if (name.StartsWith('/') || name.StartsWith('\\') || name.Contains(':', StringComparison.Ordinal) ||
            name.Contains('\0', StringComparison.Ordinal) || parts.Contains(".."))
        {
            throw new ArgumentException($"The name '{name}' leads out of its folder.", nameof(name));
        }

        return string.Join('/', parts.Where(static part => part != "."));
    }

    private static string TextOf(byte[] bytes)
    {
        using var reader = new StreamReader(new MemoryStream(bytes), Encoding.UTF8);
        return reader.ReadToEnd();
    }
}
