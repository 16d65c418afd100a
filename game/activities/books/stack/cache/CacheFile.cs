namespace Zerin.CacheServices.V1.Payloads;

/// <summary>A file that is kept, and what is known of it.</summary>
public sealed class CacheFile
{
    public string CacheKey { get; set; } = "";

    /// <summary>Below the cache's folder. The key itself while it is empty.</summary>
    public string FilePath { get; set; } = "";

    public string? SourcePath { get; set; }

    /// <summary>Which version it is. Whoever stored it knows what to compare it with.</summary>
    public string? Checksum { get; set; }

    /// <summary>In bytes.</summary>
    public int Size { get; set; }

    public int AccessCount { get; set; }
}
