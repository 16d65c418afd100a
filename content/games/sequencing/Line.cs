using System.Globalization;

namespace ContentPack.Games.Sequencing;

/// <summary>What has to be put in order.</summary>
/// <param name="Given">The places whose tiles lie there already.</param>
/// <param name="Wrong">Tiles that belong nowhere.</param>
/// <param name="Sentence">Where the tiles are its words.</param>
internal sealed record Line(Word Picture, IReadOnlyList<string> Answer, IReadOnlyCollection<int> Given, IReadOnlyList<string> Wrong, string? Sentence = null)
{
    /// <summary>Its tiles are numbers.</summary>
    public bool IsCount => Answer.All(static text => char.IsDigit(text[0]));

    /// <summary>Letters spell their word, and numbers go up or down by one. Words are in the order of their sentence.</summary>
    public bool IsInOrder => Sentence is not null ||
        (IsCount ? Steps.Distinct().ToArray() is [] or [1] or [-1] : string.Concat(Answer).Equals(Picture.Text, StringComparison.OrdinalIgnoreCase));

    private IEnumerable<int> Steps =>
        Answer.Zip(Answer.Skip(1), static (one, next) => int.Parse(next, CultureInfo.InvariantCulture) - int.Parse(one, CultureInfo.InvariantCulture));

    public IEnumerable<int> Loose => Enumerable.Range(0, Answer.Count).Except(Given);

    public static Line OfTiles(Word picture, string answer, string wrong)
    {
        var parts = Split(answer);
        return new(
            picture,
            [.. parts.Select(static part => part.Trim('(', ')'))],
            [.. Enumerable.Range(0, parts.Length).Where(place => parts[place].StartsWith('('))],
            Split(wrong));
    }

    public static Line OfWords(Word picture, string sentence) => new(picture, Split(sentence), OtherOrders.FindGiven(Split(sentence)), [], sentence);

    private static string[] Split(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
}
