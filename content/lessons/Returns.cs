using ContentPack.Games.WordGames;

namespace ContentPack.Lessons;

/// <summary>
/// Which old words come back in which game of moles or bubbles. Each word is to be met in five later worlds, the sooner the fewer
/// lie behind it, and asked for in three; what the worlds' files name by themselves counts, too.
/// </summary>
public sealed class Returns
{
    /// <summary>In so many later worlds a word is met, if there are as many.</summary>
    public const int Times = 5;

    /// <summary>In so many of them it is asked for.</summary>
    public const int TimesAsked = 3;

    // So many worlds after its own: the longer a word is known, the more seldom it is needed.
    private static readonly int[] Steps = [1, 3, 6, 10, 15];

    private const int FewestOwn = 4;

    // All that they name is asked for, or said by the child itself.
    private static readonly string[] Asking = ["speech_rec"];

    private readonly Course _course;
    private readonly int _last;
    private readonly Dictionary<Game, Guests> _guests = [];

    // New words that moles or bubbles have asked for in their own world.
    private readonly HashSet<Word> _practised = [];

    public Returns(Course course)
    {
        (_course, _last) = (course, course.Worlds.Count());
        var old = new List<Known>();
        foreach (var world in course.Worlds)
        {
            var games = course.Games.Where(game => game.World == world).ToArray();
            foreach (var known in old.Where(known => games.Any(game => (IsOfWords(game) || Asking.Contains(game.Kind)) && game.Names(known.Word))))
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

    /// <summary>What a game of moles or bubbles asks for, and the old words that it brings back beside that.</summary>
    public Guests In(Game game) => _guests[game];

    private static bool IsOfWords(Game game) => game.Kind is WordTapperMaker.Name or WordBubblesMaker.Name;

    private Guests InviteToMoles(Game game, IReadOnlyList<Known> old)
    {
        var words = Ask(game, old, game.Read<IReadOnlyList<Word>>(), WordTapperMaker.QuestionsIn(game));
        return new(words, Seat(game, old, words, WordTapperMaker.PlacesIn(game, words.Length), _course.Alike.CanBeToldApart));
    }

    private Guests InviteToBubbles(Game game, IReadOnlyList<Known> old)
    {
        var entry = game.Read<BubbleEntry>();
        if (entry.Sounds is { Count: > 0 } sounds)
        {
            return new([], Seat(game, old, sounds, WordBubblesMaker.PlacesIn(game, sounds.Count), (sound, word) => !_course.Alike.NamesOf(word).Any(sound.MayBegin)));
        }

        var words = Ask(game, old, entry.Words ?? [], WordBubblesMaker.QuestionsIn(game));
        return new(words, Seat(game, old, words, WordBubblesMaker.PlacesIn(game, words.Length), _course.Alike.CanBeToldApart));
    }

    /// <summary>
    /// The game's own words, then the old ones that were asked for most seldom, and wait for it the longest. Where these need the
    /// room, some of its own that another game of this world has asked for already make way.
    /// </summary>
    private Word[] Ask(Game game, IReadOnlyList<Known> old, IReadOnlyList<Word> own, int count)
    {
        var waiting = Waiting(game, old, static (known, world) => known.WasAskedIn(world))
            .OrderByDescending(known => known.HasLastChance(game.World, _last)).ThenBy(static known => known.Questions).ThenBy(static known => known.Home).ToArray();
        var urgent = waiting.Count(static known => known.Questions < TimesAsked);
        var room = Math.Max(FewestOwn, count - urgent);
        Word[] again = [.. own.Except(old.Select(static known => known.Word)).Where(word => !_practised.Add(word))];
        Word[] kept = [.. own.Except(again.TakeLast(own.Count - room))];
        var asked = waiting.Take(Math.Max(0, count - kept.Length)).ToArray();
        foreach (var known in asked)
        {
            known.Meet(game.World, isAsked: true);
        }

        return [.. kept, .. asked.Select(static known => known.Word)];
    }

    /// <summary>Finds a place for each old word whose time has come, beside a question for which it can only be wrong.</summary>
    private Word[][] Seat<T>(Game game, IEnumerable<Known> old, IReadOnlyList<T> questions, IReadOnlyList<int> places, Func<T, Word, bool> fits)
    {
        var due = Waiting(game, old, static (known, world) => known.WasMetIn(world)).Where(known => known.WaitFor(game.World, _last) <= 0).ToList();
        var seated = new Word[questions.Count][];
        for (var i = 0; i < questions.Count; i++)
        {
            // One place is for a new word. Those come first who will hardly find another question, such as a color.
            var (question, later) = (questions[i], questions.Skip(i + 1));
            var count = Math.Min(Math.Max(1, places[i] - 1), 1 + (int)Math.Ceiling(due.Count / (double)(questions.Count - i)));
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

    /// <summary>What is still to be met, or asked for, in this world, the most urgent first.</summary>
    private IOrderedEnumerable<Known> Waiting(Game game, IEnumerable<Known> old, Func<Known, World, bool> isDone) => old.Where(known => !isDone(known, game.World))
        .OrderBy(known => known.WaitFor(game.World, _last)).ThenBy(known => Dice.Throw(game.Number, known.Word.Id));

    /// <param name="Questions">All words that the game asks for, its own ones first; none where it asks for sounds.</param>
    /// <param name="Beside">For each question what is seen beside it.</param>
    public sealed record Guests(IReadOnlyList<Word> Questions, IReadOnlyList<IReadOnlyList<Word>> Beside);

    private sealed class Known(Word word, int home)
    {
        private readonly HashSet<int> _met = [];
        private readonly HashSet<int> _asked = [];

        public Word Word => word;

        /// <summary>The number of the world in which it is new.</summary>
        public int Home => home;

        /// <summary>In how many worlds it was asked for since its own.</summary>
        public int Questions => _asked.Count;

        public bool WasMetIn(World world) => _met.Contains(world.Number);

        /// <summary>From now on each world has to ask for it.</summary>
        public bool HasLastChance(World world, int last) => home + TimesAsked <= last && Questions < TimesAsked && last + 1 - world.Number <= TimesAsked - Questions;

        public bool WasAskedIn(World world) => _asked.Contains(world.Number);

        public void Meet(World world, bool isAsked)
        {
            _met.Add(world.Number);
            if (isAsked)
            {
                _asked.Add(world.Number);
            }
        }

        /// <summary>How many worlds it can still wait; less than 1 when its time has come.</summary>
        public int WaitFor(World world, int last)
        {
            var missing = Math.Min(Times, last - home) - _met.Count;
            return missing <= 0 ? int.MaxValue : Math.Min(home + Steps[_met.Count], last + 1 - missing) - world.Number;
        }
    }
}
