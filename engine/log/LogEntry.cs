namespace Zerin.Engine;

public sealed record LogEntry(LogKind Kind, string Text, string Stack, string? Tag);
