using ContentPack.Games.Books;
using ContentPack.Lessons;

namespace ContentPack.Games.ReadToMe;

/// <summary>Puts on stage what a page speaks of, as long as nobody has painted it.</summary>
internal static class PageStaging
{
    private const int MostThings = 3;

    private static readonly string[] Friends = ["Kivo", "Pip", "Gus", "Mo"];
    private static readonly Dictionary<string, int> Heights = new()
    {
        ["Kivo"] = 470,
        ["Pip"] = 320,
        ["Gus"] = 480,
        ["Mo"] = 470,
    };

    private static readonly int[][] Places = [[], [360], [280, 1240], [200, 620, 1320], [170, 500, 1060, 1370]];

    // What the picture's description says that somebody does.
    private static readonly (string Word, string Gesture)[] Gestures =
    [
        ("wave", "wave"), ("hello", "wave"), ("sleep", "sleep"), ("snore", "sleep"), ("eat", "eat"), ("chew", "eat"), ("bite", "eat"), ("laugh", "laugh"),
        ("sad", "sad"), ("cr", "sad"), ("danc", "dance"), ("sing", "dance"), ("jump", "cheer"), ("hop", "cheer"), ("fl", "cheer"), ("point", "point"),
        ("show", "point"), ("look", "look"), ("search", "look"), ("surpris", "surprised"), ("trip", "surprised"), ("fall", "surprised"), ("think", "think"),
    ];

    public static IReadOnlyList<Prop> Of(Page page, Course course)
    {
        var told = $"{page.Text} {page.Picture}";
        var friends = Friends.Where(friend => told.Contains(friend, StringComparison.Ordinal)).DefaultIfEmpty("Kivo").ToArray();
        var props = new List<Prop>();
        for (var i = 0; i < friends.Length; i++)
        {
            var x = Places[friends.Length][i];
            props.Add(new($"{friends[i]} {GestureOf(friends[i], page.Picture)}", $"{x} 785", Heights[friends[i]], x > 760 ? "flip" : ""));
        }

        var things = Things(page, course).Take(MostThings).ToArray();
        for (var i = 0; i < things.Length; i++)
        {
            // Between the friends, a little behind them and above each other.
            props.Insert(i, new(things[i].Id, $"{(friends.Length > 2 ? 840 : 760) + ((i - ((things.Length - 1) / 2f)) * 230):0} {(friends.Length > 2 ? 560 : 740)}", friends.Length > 2 ? 190 : 230));
        }

        return props;
    }

    private static string GestureOf(string friend, string picture)
    {
        // Of several friends, each does what is said next after its name.
        var from = Math.Max(0, picture.IndexOf(friend, StringComparison.Ordinal));
        return Gestures.Select(known => (known.Gesture, At: picture.IndexOf($" {known.Word}", from, StringComparison.OrdinalIgnoreCase)))
            .Where(static found => found.At >= 0).OrderBy(static found => found.At).FirstOrDefault().Gesture ?? "talking";
    }

    private static IEnumerable<Word> Things(Page page, Course course)
    {
        var words = page.Text.Split(' ').Select(static word => new string([.. word.ToLowerInvariant().Where(char.IsLetter)]));
        return words.Select(word => course.FindWord(word) ?? course.FindWord(word.TrimEnd('s')))
            .OfType<Word>().Where(static word => !Friends.Contains(word.Text) && word.Category is not ("actions" or "numbers" or "colors" or "feelings")).Distinct();
    }
}
