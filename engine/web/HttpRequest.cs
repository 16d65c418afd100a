namespace Zerin.Engine;

public sealed record HttpRequest(string Method, string Url)
{
    public byte[]? Body { get; init; }
    public string ContentType { get; init; } = "application/octet-stream";

    /// <summary>Sent as they stand; "Authorization" is bare text and may be empty.</summary>
    public IReadOnlyDictionary<string, string> Headers { get; init; } = new Dictionary<string, string>();

    /// <summary>For this one attempt.</summary>
    public int TimeoutSeconds { get; init; } = 30;
}
