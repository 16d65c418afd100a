namespace Zerin.Engine;

/// <summary>Where an asset lies and how it is to be read. What doesn't concern its kind is left out.</summary>
public sealed record CatalogEntry(string File)
{
    /// <summary>Share of the size from the lower left corner.</summary>
    public IReadOnlyList<float>? Pivot { get; init; }
    public float? PixelsPerUnit { get; init; }

    /// <summary>Length of a video in seconds.</summary>
    public double? Length { get; init; }
    public int? Width { get; init; }
    public int? Height { get; init; }
}
