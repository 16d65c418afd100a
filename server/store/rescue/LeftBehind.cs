namespace Kivo.Server.Store;

/// <summary>
/// The parents went on from an earlier day. What was counted since then, until they chose, is in none of the later data, and
/// isn't to come back by itself.
/// </summary>
/// <param name="Start">The start of the game to which these editions belong; empty where nobody noted it.</param>
internal readonly record struct LeftBehind(int Since, int Until, string Start)
{
    /// <param name="start">Null where that is lost.</param>
    public bool Has(string? start, int edition) => (start is null || Start.Length == 0 || Start == start) && edition > Since && edition <= Until;
}
