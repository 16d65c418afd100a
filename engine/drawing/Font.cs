namespace Zerin.Engine;

/// <summary>A typeface with its weight.</summary>
public sealed class Font : IDisposable
{
    private Font(string name) => Name = name;

    public string Name { get; }

    /// <summary>What texts use that name no font.</summary>
    public static Font Default { get; set; } = new("default");

    /// <summary>Reads TTF, OTF and WOFF. Null when the bytes are no font.</summary>
    public static Font? Read(string name, ReadOnlySpan<byte> bytes) => throw new NotImplementedException();

    public void Dispose() => throw new NotImplementedException();
}
