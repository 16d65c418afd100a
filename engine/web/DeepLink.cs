namespace Zerin.Engine;

/// <summary>The query is still encoded as it came; the parameters are read from it.</summary>
public sealed record DeepLink(string Address, string Query, IReadOnlyDictionary<string, string> Parameters);
