namespace ContentPack.Lessons;

/// <summary>
/// Which old words come back in which game. Each word is to be met in five later worlds, the sooner the fewer lie behind it, and
/// asked for soon, then more and more seldom, but until the end of the course. What the worlds' files ask for by themselves
/// counts; the rest is spread over many games, so that none is long. <see cref="OldWord"/> knows when a word's time has come,
/// <see cref="Invitation"/> which game has room for it.
/// </summary>
public sealed class Returns
{
    /// <summary>In so many later worlds a word is met, if there are as many.</summary>
    public const int Times = 5;

    /// <summary>In so many of them it is asked for at least.</summary>
    public const int TimesAsked = 3;

    /// <summary>After so many worlds at most it is asked for again.</summary>
    public const int LongestWait = 5;

    /// <summary>And once it has been, after so many. Some wait a little longer than they should, as the last worlds are full.</summary>
    public const int LongestRest = 16;

    private readonly Dictionary<Game, Guests> _guests = [];

    public Returns(Course course)
    {
        var last = course.Worlds.Last().Turn;
        var asked = course.Games.SelectMany(WordsAskedIn, static (game, word) => (Word: word, game.World.Turn))
            .ToLookup(static question => question.Word, static question => question.Turn);
        var old = new List<OldWord>();
        foreach (var world in course.Worlds)
        {
            // What the world's file asks for by itself is met there, too.
            foreach (var known in old.Where(known => known.IsAskedIn(world.Turn)))
            {
                known.ShowIn(world.Turn);
            }

            // Few words begin with a certain sound: these games choose first.
            var practised = new HashSet<Word>();
            foreach (var game in course.Games.Where(game => game.World == world).OrderByDescending(Invitation.AsksForSounds))
            {
                if (new Invitation(course, game, old, practised).Write() is { } guests)
                {
                    _guests[game] = guests;
                }
            }

            old.AddRange(world.Words.Select(word => new OldWord(word, world.Turn, last, asked[word])));
        }

        IEnumerable<Word> WordsAskedIn(Game game) => CoursePack.Makers.GetValueOrDefault(game.Kind)?.AskedIn(game, course) ?? [];
    }

    /// <summary>How many of the worlds that follow have to ask for a word: one, and another one for every six.</summary>
    public static int TimesAskedIn(int later) => later == 0 ? 0 : Math.Min(TimesAsked, 1 + (later / 6));

    /// <summary>Whether a world of so many games has room for old words. A smaller one may ask for some, but needn't.</summary>
    public static bool AreExpectedIn(int games) => games >= 12;

    /// <summary>The old words that a game brings back: moles, bubbles, and all in which a child speaks or reads.</summary>
    public Guests In(Game game) => _guests[game];
}
