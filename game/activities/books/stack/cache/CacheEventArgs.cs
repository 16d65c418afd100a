namespace Zerin.CacheServices.V1.Events;

public sealed class CacheEventArgs(CacheEventType type, string path, string? remotePath, int numBytes, int accessCount) : EventArgs
{
    public CacheEventType Type { get; } = type;

    public string Path { get; } = path;

    public string? RemotePath { get; } = remotePath;

    public int NumBytes { get; } = numBytes;

    public int AccessCount { get; } = accessCount;
}
