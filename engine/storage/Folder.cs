namespace Zerin.Engine;

/// <summary>A folder whose files are named from inside. Names that lead out of it are refused.</summary>
public abstract class Folder
{
    /// <summary>Null for a folder that is only in memory.</summary>
    public virtual string? Path => null;

    public abstract bool Exists(string name);

    public abstract byte[]? Read(string name);

    public abstract string? ReadText(string name);

    /// <summary>The old file stays whole until the new one is.</summary>
    public abstract void Write(string name, ReadOnlySpan<byte> bytes);

    public abstract void WriteText(string name, string text);

    public abstract void AppendText(string name, string text);

    public abstract void Move(string from, string to);

    public abstract void Delete(string name);

    public abstract IReadOnlyList<string> List(string below = "");
}
