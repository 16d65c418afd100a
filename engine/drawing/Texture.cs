namespace Zerin.Engine;

/// <summary>A picture of fixed size. Its pixels are read and written as RGBA with straight alpha, lowest row first.</summary>
public sealed class Texture : IDisposable
{
    private Texture(int width, int height) => (Width, Height) = (width, height);

    public int Width { get; }
    public int Height { get; }
    public bool IsAlive => throw new NotImplementedException();

    /// <summary>Reads PNG, JPEG or SVG. Null when the bytes are no picture.</summary>
    public static Texture? Decode(ReadOnlySpan<byte> bytes) => throw new NotImplementedException();

    public static Texture Blank(int width, int height) => throw new NotImplementedException();

    public byte[] ReadPixels() => throw new NotImplementedException();

    /// <summary>Shown from the next drawing on.</summary>
    public void WritePixels(ReadOnlySpan<byte> rgba) => throw new NotImplementedException();

    public byte[] EncodePng() => throw new NotImplementedException();

    public void Dispose() => throw new NotImplementedException();
}
