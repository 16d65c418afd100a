namespace Zerin.Engine;

/// <summary>A video as an asset. Its length is known at once; pictures are decoded while it plays.</summary>
public sealed class VideoClip(string name, string source, double length, int width, int height)
{
    public string Name { get; } = name;

    /// <summary>File or address it plays from.</summary>
    public string Source { get; } = source;
    public double Length { get; } = length;
    public int Width { get; } = width;
    public int Height { get; } = height;
}
