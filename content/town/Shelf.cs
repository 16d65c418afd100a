using ContentPack.Lessons;

namespace ContentPack.Town;

/// <summary>Games of a house that lie together.</summary>
/// <param name="Picture">A drawing of the package.</param>
/// <param name="Kinds">With spaces between them.</param>
/// <param name="Only">A level's id, "letters" or "words". Left out: all of these kinds.</param>
public sealed record Shelf(string Label, string Title, string Picture, string Kinds, string Only = "")
{
    public bool HasKind(string kind) => Kinds.Split(' ').Contains(kind);

    public bool Holds(Game game, Level level) => HasKind(game.Kind) && Only switch
    {
        "" => true,
        "letters" => WordsOf(game).Any(static word => word.Length == 1),
        "words" => WordsOf(game).Any(static word => word.Length > 1),
        _ => level.Id == Only,
    };

    private static string[] WordsOf(Game game) => game.Read<string>().Split(' ');
}
