using ContentPack.Games.WordGames;

namespace ContentPack.Lessons;

/// <summary>
/// Which old words come back in which game of moles or bubbles. Each word is to be met in five later worlds, the sooner the fewer
/// lie behind it; what the worlds' files name by themselves counts, too.
/// </summary>
public sealed class Returns
{
    /// <summary>In so many later worlds a word is met, if there are as many.</summary>
    public const int Times = 5;

    // So many worlds after its own: the longer a word is known, the more seldom it is needed.
    private static readonly int[] Steps = [1, 3, 6, 10, 15];

    private static readonly string[] Speaking = ["speech_rec"];

    private readonly Course _course;
    private readonly int _last;
    private readonly Dictionary<Game, Guests> _guests = [];

    public Returns(Course course)
    {
        (_course, _last) = (course, course.Worlds.Count());
        var old = new List<Known>();
        foreach (var world in course.Worlds)
        {
            var games = course.Games.Where(game => game.World == world).ToArray();
            foreach (var known in old.Where(known => games.Any(game => (IsOfWords(game) || Speaking.Contains(game.Kind)) && game.Names(known.Word))))
            {
                known.Meet(world, isAsked: true);
            }

            foreach (var game in games.Where(IsOfWords))
            {
                _guests[game] = game.Kind == WordTapperMaker.Name ? InviteToMoles(game, old) : InviteToBubbles(game, old);
            }

            old.AddRange(world.Words.Select(word => new Known(word, world.Number)));
        }
    }

    /// <summary>The old words that a game of moles or bubbles brings back.</summary>
    public Guests In(Game game) => _guests[game];

    private static bool IsOfWords(Game game) => game.Kind is WordTapperMaker.Name or WordBubblesMaker.Name;

    private Guests InviteToMoles(Game game, IReadOnlyList<Known> old)
    {
        var own = game.Read<IReadOnlyList<Word>>();
        var more = Ask(game, old, WordTapperMaker.MostQuestions - own.Count);
        return new(more, Seat(game, old, [.. own, .. more], WordTapperMaker.PlacesIn(game, own.Count + more.Length), _course.Alike.CanBeToldApart));
    }

    private Guests InviteToBubbles(Game game, IReadOnlyList<Known> old)
    {
        var entry = game.Read<BubbleEntry>();
        if (entry.Sounds is { Count: > 0 } sounds)
        {
            return new([], Seat(game, old, sounds, WordBubblesMaker.PlacesIn(game, sounds.Count), (sound, word) => !_course.Alike.NamesOf(word).Any(sound.MayBegin)));
        }

        var own = entry.Words ?? [];
        var more = Ask(game, old, WordBubblesMaker.QuestionsIn(game) - own.Count);
        return new(more, Seat(game, old, [.. own, .. more], WordBubblesMaker.PlacesIn(game, own.Count + more.Length), _course.Alike.CanBeToldApart));
    }

    /// <summary>Those that were asked for most seldom, and wait for it the longest.</summary>
    private Word[] Ask(Game game, IEnumerable<Known> old, int count)
    {
        var asked = Waiting(game, old).OrderBy(static known => known.Questions).ThenBy(static known => known.Home).Take(Math.Max(0, count)).ToArray();
        foreach (var known in asked)
        {
            known.Meet(game.World, isAsked: true);
        }

        return [.. asked.Select(static known => known.Word)];
    }

    /// <summary>Finds a place for each old word whose time has come, beside a question for which it can only be wrong.</summary>
    private Word[][] Seat<T>(Game game, IEnumerable<Known> old, IReadOnlyList<T> questions, IReadOnlyList<int> places, Func<T, Word, bool> fits)
    {
        var due = Waiting(game, old).Where(known => known.WaitFor(game.World, _last) <= 0).ToList();
        var seated = new Word[questions.Count][];
        for (var i = 0; i < questions.Count; i++)
        {
            // One place is for a new word. Those come first who will hardly find another question, such as a color.
            var (question, later) = (questions[i], questions.Skip(i + 1));
            var count = Math.Min(Math.Max(1, places[i] - 1), (int)Math.Ceiling(due.Count / (double)(questions.Count - i)));
            var chosen = due.Where(known => fits(question, known.Word)).OrderBy(known => later.Count(next => fits(next, known.Word))).Take(count).ToArray();
            due.RemoveAll(chosen.Contains);
            seated[i] = [.. chosen.Select(static known => known.Word)];
            foreach (var known in chosen)
            {
                known.Meet(game.World, isAsked: false);
            }
        }

        return seated;
    }

    /// <summary>What hasn't been met in this world, the most urgent first.</summary>
    private IOrderedEnumerable<Known> Waiting(Game game, IEnumerable<Known> old) => old.Where(known => !known.WasMetIn(game.World))
        .OrderBy(known => known.WaitFor(game.World, _last)).ThenBy(known => Dice.Throw(game.Number, known.Word.Id));

    /// <param name="Questions">To be asked for, after the game's own words.</param>
    /// <param name="Beside">For each question what is seen beside it.</param>
    public sealed record Guests(IReadOnlyList<Word> Questions, IReadOnlyList<IReadOnlyList<Word>> Beside);

    private sealed class Known(Word word, int home)
    {
        private readonly HashSet<int> _met = [];

        public Word Word => word;

        /// <summary>The number of the world in which it is new.</summary>
        public int Home => home;

        /// <summary>How often it was asked for since its own world.</summary>
        public int Questions { get; private set; }

        public bool WasMetIn(World world) => _met.Contains(world.Number);

        public void Meet(World world, bool isAsked)
        {
            _met.Add(world.Number);
            Questions += isAsked ? 1 : 0;
        }

        /// <summary>How many worlds it can still wait; less than 1 when its time has come.</summary>
        public int WaitFor(World world, int last)
        {
            var missing = Math.Min(Times, last - home) - _met.Count;
            return missing <= 0 ? int.MaxValue : Math.Min(home + Steps[_met.Count], last + 1 - missing) - world.Number;
        }
    }
}
