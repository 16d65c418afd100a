using ContentPack.Games.Speaking;
using ContentPack.Games.Understanding;
using ContentPack.Games.WordGames;

namespace ContentPack.Lessons;

/// <summary>
/// Which old words come back in which game. Each word is to be met in five later worlds, the sooner the fewer lie behind it, and
/// asked for soon, then more and more seldom, but until the end of the course. What the worlds' files ask for by themselves
/// counts; the rest is spread over many games, so that none is long.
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

    // As many different pictures float at the end of the course anyway.
    private const int MostForSound = 5;

    // So many worlds after its own: the longer a word is known, the more seldom it is needed.
    private static readonly int[] Steps = [1, 3, 6, 10, 15];

    // So many worlds after its own it is asked for, so many after that question again, and so on. The last number holds until the end.
    private static readonly int[] Rests = [1, 3, 6, 12];

    private readonly Course _course;
    private readonly int _last;
    private readonly Dictionary<Game, Guests> _guests = [];

    // New words that moles or bubbles have asked for in their own world.
    private readonly HashSet<Word> _practised = [];

    /// <summary>How many of the worlds that follow have to ask for a word: one, and another one for every six.</summary>
    public static int TimesAskedIn(int later) => later == 0 ? 0 : Math.Min(TimesAsked, 1 + (later / 6));

    /// <summary>Whether a world of so many games has room for old words. A smaller one may ask for some, but needn't.</summary>
    public static bool AreExpectedIn(int games) => games >= 12;

    public Returns(Course course)
    {
        (_course, _last) = (course, course.Worlds.Last().Turn);
        var asked = course.Games.SelectMany(WordsAskedIn, static (game, word) => (Word: word, game.World.Turn))
            .ToLookup(static question => question.Word, static question => question.Turn);
        var old = new List<Known>();
        foreach (var world in course.Worlds)
        {
            foreach (var known in old.Where(known => known.WasAskedIn(world)))
            {
                known.Meet(world, isAsked: true);
            }

            // Few words begin with a certain sound: these games choose first.
            foreach (var game in course.Games.Where(game => game.World == world).OrderByDescending(AsksForSounds))
            {
                if (Invite(game, old) is { } guests)
                {
                    _guests[game] = guests;
                }
            }

            old.AddRange(world.Words.Select(word => new Known(word, world.Turn, asked[word])));
        }

        IEnumerable<Word> WordsAskedIn(Game game) => CoursePack.Makers.GetValueOrDefault(game.Kind)?.AskedIn(game, course) ?? [];
    }

    /// <summary>The old words that a game brings back: moles, bubbles, and all in which a child speaks or reads.</summary>
    public Guests In(Game game) => _guests[game];

    private static bool AsksForSounds(Game game) => game.Kind == WordBubblesMaker.Name && game.Read<BubbleEntry>().Sounds is { Count: > 0 };

    private Guests? Invite(Game game, IReadOnlyList<Known> old)
    {
        switch (game.Kind)
        {
            case PracticeMaker.Name:
                var spoken = OwnOf(game, old, game.Read<IReadOnlyList<Word>>());
                return new([.. spoken, .. Bring(game, Missing(game, old).Take(PracticeMaker.MostWords - spoken.Length))], [], []);
            case ShowMaker.Name:
                return new(Bring(game, Missing(game, old).Where(static known => ShowMaker.CanAskFor(known.Word)).Take(ShowMaker.MostOldWords)), [], []);
            case ReadingMaker.Name:
                return new(Bring(game, Missing(game, old).Take(ReadingMaker.OldWordsIn(game))), [], []);
            case WordTapperMaker.Name:
                return Ask(game, old, game.Read<IReadOnlyList<Word>>(), WordTapperMaker.MostQuestions, WordTapperMaker.PlacesIn);
            case WordBubblesMaker.Name when AsksForSounds(game):
                var sounds = FillSounds(game, old);
                var places = WordBubblesMaker.PlacesIn(game, sounds.Count);
                return new([], sounds, Seat(game, old, sounds, places, (sound, word) => !_course.Alike.MayBegin(sound, word)));
            case WordBubblesMaker.Name:
                return Ask(game, old, game.Read<BubbleEntry>().Words ?? [], WordBubblesMaker.MostQuestions, WordBubblesMaker.PlacesIn);
            default:
                return null;
        }
    }

    /// <summary>The game's own sounds and earlier ones, with the old words that begin so. Who knows them finds them.</summary>
    private List<Beginning> FillSounds(Game game, IReadOnlyList<Known> old)
    {
        List<Beginning> sounds = [.. game.Read<BubbleEntry>().Sounds!.Select(Fill)]; // It asks for sounds.
        var earlier = _course.Worlds.Take(game.World.Number - 1).SelectMany(static world => world.Sounds ?? new Dictionary<string, string>())
            .Select(sound => new Beginning(sound.Key, [_course.FindWord(sound.Value)!])) // The course has looked for them.
            .Where(static sound => sound.Words[0].Text.StartsWith(sound.Letters, StringComparison.OrdinalIgnoreCase))
            .Where(sound => !sounds.Any(own => own.Begins(sound.Words[0].Text))).ToList();
        while (sounds.Count < WordBubblesMaker.MostSounds && earlier.MaxBy(sound => MissingFor(sound).Count()) is { } next && MissingFor(next).Any())
        {
            sounds.Add(Fill(next));
            earlier.Remove(next);
        }

        return sounds;

        Beginning Fill(Beginning sound) =>
            sound with { Words = [.. sound.Words, .. Bring(game, MissingFor(sound).Take(MostForSound - sound.Words.Count))] };

        IEnumerable<Known> MissingFor(Beginning sound) =>
            Missing(game, old).Where(known => !sound.Words.Contains(known.Word) && _course.Alike.NamesOf(known.Word).All(sound.Begins));
    }

    /// <summary>
    /// The game's own words, then the old ones that were asked for most seldom, and wait for it the longest. Where these need the
    /// room, new words that another game of this world has asked for already make way.
    /// </summary>
    private Guests Ask(Game game, IReadOnlyList<Known> old, IReadOnlyList<Word> named, int count, Func<Game, int, int[]> placesIn)
    {
        if (named.FirstOrDefault(_course.Alike.IsEverywhere) is { } everywhere)
        {
            throw game.Mistake($"\"{everywhere.Text}\" would be right wherever a child taps; ask for it where a child reads or speaks");
        }

        old = [.. old.Where(known => !_course.Alike.IsEverywhere(known.Word))];
        var own = OwnOf(game, old, named);
        Word[] again = [.. own.Where(word => game.World.Words.Contains(word) && !_practised.Add(word))];
        var tooMany = own.Length + Missing(game, old).Count() - count;
        Word[] kept = [.. own.Except(again.TakeLast(tooMany))];
        Word[] words = [.. kept, .. Bring(game, Missing(game, old).Take(count - kept.Length))];
        return new(words, [], Seat(game, old, words, placesIn(game, words.Length), _course.Alike.CanBeToldApart));
    }

    /// <summary>What the world's file names, without old words that other games ask for often enough.</summary>
    private static Word[] OwnOf(Game game, IReadOnlyList<Known> old, IReadOnlyList<Word> named)
    {
        var known = old.Where(known => named.Contains(known.Word) && known.Questions > TimesAsked).ToArray();
        foreach (var spared in known)
        {
            spared.Spare(game.World);
        }

        return [.. named.Except(known.Select(static known => known.Word))];
    }

    private static Word[] Bring(Game game, IEnumerable<Known> chosen)
    {
        var words = chosen.ToArray();
        foreach (var known in words)
        {
            known.Meet(game.World, isAsked: true);
        }

        return [.. words.Select(static known => known.Word)];
    }

    /// <summary>Finds a place for each old word whose time has come, beside a question for which it can only be wrong.</summary>
    private Word[][] Seat<T>(Game game, IEnumerable<Known> old, IReadOnlyList<T> questions, IReadOnlyList<int> places, Func<T, Word, bool> fits)
    {
        var due = old.Where(known => !known.WasMetIn(game.World) && known.WaitFor(game.World, _last) <= 0)
            .OrderBy(known => known.WaitFor(game.World, _last)).ThenBy(known => Dice.Throw(game.Number, known.Word.Id)).ToList();
        var seated = new Word[questions.Count][];
        for (var i = 0; i < questions.Count; i++)
        {
            var (question, later) = (questions[i], questions.Skip(i + 1));
            var free = Math.Max(1, places[i] - 1); // One place is for a new word.
            var share = 1 + (int)Math.Ceiling(due.Count / (double)(questions.Count - i));

            // Those come first who will hardly find another question, such as a color.
            var chosen = due.Where(known => fits(question, known.Word))
                .OrderBy(known => later.Count(next => fits(next, known.Word))).Take(Math.Min(free, share)).ToArray();
            due.RemoveAll(chosen.Contains);
            seated[i] = [.. chosen.Select(static known => known.Word)];
            foreach (var known in chosen)
            {
                known.Meet(game.World, isAsked: false);
            }
        }

        return seated;
    }

    /// <summary>Words whose next question is due; first those that were asked for too seldom, then those that wait the longest.</summary>
    private static IEnumerable<Known> Missing(Game game, IEnumerable<Known> old) => old.Where(known => known.RestAt(game.World) <= 0)
        .OrderBy(known => known.WasAskedEnough(game.World)).ThenBy(known => known.RestAt(game.World)).ThenBy(known => Dice.Throw(game.Number, known.Word.Id));

    /// <param name="Questions">All words that the game asks for, its own ones first; none where it asks for sounds.</param>
    /// <param name="Sounds">The sounds that it asks for, with all words that begin so.</param>
    /// <param name="Beside">For each question what is seen beside it.</param>
    public sealed record Guests(IReadOnlyList<Word> Questions, IReadOnlyList<Beginning> Sounds, IReadOnlyList<IReadOnlyList<Word>> Beside);

    /// <param name="word">The word.</param>
    /// <param name="home">The turn of the world in which it is new.</param>
    /// <param name="asked">The turns of the worlds whose games ask for it by themselves.</param>
    private sealed class Known(Word word, int home, IEnumerable<int> asked)
    {
        private readonly HashSet<int> _met = [];
        private readonly HashSet<int> _asked = [.. asked.Where(turn => turn > home)];

        public Word Word => word;

        /// <summary>In how many worlds after its own it is asked for, as far as that is known.</summary>
        public int Questions => _asked.Count;

        public bool WasMetIn(World world) => _met.Contains(world.Turn);

        /// <summary>
        /// How many worlds it can still do without a question; less than 1 when one is due. What the next world asks for by itself
        /// counts already.
        /// </summary>
        public int RestAt(World world)
        {
            var asked = _asked.Where(turn => turn <= world.Turn + 1).ToArray();
            return asked.Append(home).Max() + Rests[Math.Min(asked.Length, Rests.Length - 1)] - world.Turn;
        }

        public bool WasAskedIn(World world) => _asked.Contains(world.Turn);

        public bool WasAskedEnough(World world) => _asked.Count(turn => turn <= world.Turn) >= TimesAskedIn(world.Turn - home);

        public void Meet(World world, bool isAsked)
        {
            _met.Add(world.Turn);
            if (isAsked)
            {
                _asked.Add(world.Turn);
            }
        }

        public void Spare(World world)
        {
            _asked.Remove(world.Turn);
            _met.Remove(world.Turn);
        }

        /// <summary>How many worlds it can still wait; less than 1 when its time has come.</summary>
        public int WaitFor(World world, int last)
        {
            var missing = Math.Min(Times, last - home) - _met.Count;
            return missing <= 0 ? int.MaxValue : Math.Min(home + Steps[_met.Count], last + 1 - missing) - world.Turn;
        }
    }
}
