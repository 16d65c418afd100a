using System.Text.RegularExpressions;

namespace ContentPack.Games.Sequencing;

/// <summary>
/// Which words of a sentence lie in their places already, as their tiles could be put together to another right one:
/// "Put your hat on." Capital letters and full stops would tell, but not to a child that begins to read.
/// </summary>
public static partial class OtherOrders
{
    private static readonly (Regex Sentence, string Other)[] Known =
    [
        (Statement(), "$2 $1 $3"), // Can the frog swim?
        (Question(), "$2 $1 $3"), // You can climb a tree.
        (Particle(), "$1 $3 $2"), // Put your hat on.
        (List(), "$1$3 and $2$4"), // It's white and red.
        (Articles(), "$1$4$3$2$5"), // A king has the crown.
        (Adjective(), "$1$4 $2 $3 $5"), // My big teacher has a book.
        (Here(), "$2 $1 here"), // The train comes here.
        (Place(), "$3 $1 $2"), // In the box there's a cat.
        (Too(), "$1 too $2 $3"), // The dog, too, is singing.
        (Last(), "$2 $1"), // Please, can I have some popcorn?
    ];

    public static IReadOnlyCollection<int> FindGiven(IReadOnlyList<string> words)
    {
        var given = new SortedSet<int>();
        var plain = words.Select(LpSequencingBites.Tile.AsRead).ToArray();
        var sentence = string.Join(' ', plain);
        foreach (var (order, turned) in Known.Where(known => known.Sentence.IsMatch(sentence)))
        {
            var other = order.Replace(sentence, turned).Split(' ');
            if (given.All(place => other[place] == plain[place]))
            {
                given.Add(Enumerable.Range(0, plain.Length).First(place => other[place] != plain[place]));
            }
        }

        return given;
    }

    [GeneratedRegex("^(?!who|what|where|how|here|there)(.+?) (is|are|can) (.+)$")]
    private static partial Regex Statement();

    [GeneratedRegex("^(is|are|can|do) ((?:(?:the|a|an|my|your) )?[^ ]+) (.+)$")]
    private static partial Regex Question();

    [GeneratedRegex("^(.*(?:put|take|turn|pick)) (on|off|up|down) (.+)$")]
    private static partial Regex Particle();

    [GeneratedRegex("^(.*?)([^ ]+) and ([^ ]+)(.*)$")]
    private static partial Regex List();

    [GeneratedRegex(@"^(.*?)\b(the|an?|my|your)( .+ )(?!\2 )(the|an?|my|your)( .+)$")]
    private static partial Regex Articles();

    [GeneratedRegex("^((?:(?:the|a|my|your) )?)([^ ]+) (.+) (big|little|long|old|new|good) (.+)$")]
    private static partial Regex Adjective();

    [GeneratedRegex("^here (comes|is) (.+)$")]
    private static partial Regex Here();

    [GeneratedRegex("^(there's|i'm) (.+) ((?:in|on|under|behind|with) .+)$")]
    private static partial Regex Place();

    [GeneratedRegex("^(.+?) (is|are|can) (.+) too$")]
    private static partial Regex Too();

    [GeneratedRegex("^(.+) (please|now|today)$")]
    private static partial Regex Last();
}
