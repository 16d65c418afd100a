using System.Text.RegularExpressions;

namespace ContentPack.Lessons;

/// <summary>
/// Whom a child has met. Kivo is there from the first moment; everybody else comes as a surprise in the first book that tells of
/// him, so nobody may show him before.
/// </summary>
public sealed partial class Friends(Course course)
{
    public const string Kivo = "kivo";

    private static readonly string[] Surprises = ["pip", "gus", "mo"];

    // Where the book stands that brings him; a course without such a book has no surprise to keep.
    private readonly Dictionary<string, int> _arrivals =
        Surprises.ToDictionary(static friend => friend, friend => Array.FindIndex([.. course.Games], game => TellsOf(game, friend)));

    /// <summary>Those who can stand beside a game, in the order in which they came.</summary>
    public IEnumerable<string> MetAt(Game game) => Surprises.Where(friend => course.PlaceOf(game) > _arrivals[friend]).Prepend(Kivo);

    /// <summary>Somebody of whom a film tells too early; null when all are known.</summary>
    /// <param name="script">Of the film, with what is said in it.</param>
    /// <param name="game">It is seen there, or before it.</param>
    public string? FindStranger(string script, Game game) => Surprises.Except(MetAt(game)).FirstOrDefault(friend => Names(script, friend));

    private static bool TellsOf(Game game, string friend) =>
        game.Kind == "book" && game.World.Book is { } book && book.Pages.Any(page => Names(page, friend));

    /// <summary>As a word of its own: "mom" isn't Mo.</summary>
    internal static bool Names(string text, string friend) =>
        Words().Matches(text).Any(word => word.Value.Equals(friend, StringComparison.OrdinalIgnoreCase));

    [GeneratedRegex("[A-Za-z]+")]
    private static partial Regex Words();
}
