namespace Kivo.Server.Store;

/// <summary>
/// The steps that bring a data file from nothing to today: each subsystem's stand in its folder steps/, as
/// "2026-12-24-1530-songs.sql". They are taken in the order of these times, whatever their subsystem, so a step can build
/// on all that were there when it was written. A data file remembers the names of those it has: a released step never
/// changes, nor does its name.
/// </summary>
internal static class Steps
{
    private const string Ending = ".sql";

    /// <summary>Those of the first games, whose data files kept no names.</summary>
    public static IReadOnlyList<string> First { get; } =
    [
        "accounts/2026-12-22-2346-families",
        "progress/2026-12-22-2346-results",
        "store/2026-12-22-2346-replies",
    ];

    /// <summary>"SUBSYSTEM/TIME-NAME", in their order.</summary>
    public static IReadOnlyList<string> All { get; } =
    [
        .. typeof(Steps).Assembly.GetManifestResourceNames()
            .Where(static name => name.EndsWith(Ending, StringComparison.Ordinal))
            .Select(static name => name[..^Ending.Length])
            .OrderBy(static name => name[(name.IndexOf('/', StringComparison.Ordinal) + 1)..], StringComparer.Ordinal)
            .ThenBy(static name => name, StringComparer.Ordinal),
    ];

    public static string Read(string step)
    {
        using var text = new StreamReader(typeof(Steps).Assembly.GetManifestResourceStream(step + Ending)!); // one of All
        return text.ReadToEnd();
    }
}
