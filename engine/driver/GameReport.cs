namespace Zerin.Engine;

/// <summary>What a game left behind when it ended.</summary>
public sealed record GameReport(IReadOnlyList<LogEntry> Errors, IReadOnlyList<string> UnreleasedAssets)
{
    public bool IsClean => Errors.Count == 0 && UnreleasedAssets.Count == 0;

    public override string ToString() => string.Join(
        Environment.NewLine,
        Errors.Select(static error => $"Logged: {error.Text}")
            .Concat(UnreleasedAssets.Select(static address => $"Never released: asset '{address}'")));
}
