namespace Kivo.Server.Learning;

/// <summary>A piece of a list, as the game asks for lists.</summary>
internal static class Page
{
    /// <summary>A limit of 0 means everything. The game also sends the highest number there is.</summary>
    public static IEnumerable<T> Of<T>(IEnumerable<T> all, int limit, int offset)
    {
        var rest = all.Skip(offset);
        return limit <= 0 ? rest : rest.Take(limit);
    }
}
