using ContentPack.Games.Speaking;
using ContentPack.Games.Understanding;
using ContentPack.Games.WordGames;

namespace ContentPack.Lessons;

/// <summary>Invites old words to a game. It asks for some of them; others are seen beside its questions, where they can only be wrong.</summary>
/// <param name="course">The course.</param>
/// <param name="game">Where they come back.</param>
/// <param name="old">All words of earlier worlds.</param>
/// <param name="practised">New words that moles or bubbles of this world have asked for already.</param>
internal sealed class Invitation(Course course, Game game, IReadOnlyList<OldWord> old, ISet<Word> practised)
{
    // As many different pictures float at the end of the course anyway.
    private const int MostForSound = 5;

    private readonly int _turn = game.World.Turn;

    public static bool AsksForSounds(Game game) => game.Kind == WordBubblesMaker.Name && game.Read<BubbleEntry>().Sounds is { Count: > 0 };

    /// <returns>Null for a kind of game that brings none back.</returns>
    public Guests? Write() => game.Kind switch
    {
        PracticeMaker.Name => InviteToSpeak(),
        ShowMaker.Name => new(Ask(Due(old).Where(static known => ShowMaker.CanAskFor(known.Word)), ShowMaker.MostOldWords), [], []),
        ReadingMaker.Name => new(Ask(Due(old), ReadingMaker.OldWordsIn(game)), [], []),
        WordTapperMaker.Name => InviteToTap(game.Read<IReadOnlyList<Word>>(), WordTapperMaker.MostQuestions, WordTapperMaker.PlacesIn),
        WordBubblesMaker.Name when AsksForSounds(game) => InviteToSounds(),
        WordBubblesMaker.Name => InviteToTap(game.Read<BubbleEntry>().Words ?? [], WordBubblesMaker.MostQuestions, WordBubblesMaker.PlacesIn),
        _ => null,
    };

    private Guests InviteToSpeak()
    {
        var own = TakeOwn(game.Read<IReadOnlyList<Word>>());
        return new([.. own, .. Ask(Due(old), PracticeMaker.MostWords - own.Length)], [], []);
    }

    /// <summary>Where the old words need the room, new ones that another game of this world has asked for already make way.</summary>
    private Guests InviteToTap(IReadOnlyList<Word> named, int most, Func<Game, int, int[]> placesIn)
    {
        if (named.FirstOrDefault(course.Alike.IsEverywhere) is { } everywhere)
        {
            throw game.Mistake($"\"{everywhere.Text}\" would be right wherever a child taps; ask for it where a child reads or speaks");
        }

        var guests = old.Where(known => !course.Alike.IsEverywhere(known.Word)).ToArray();
        var own = TakeOwn(named);
        var again = own.Where(word => game.World.Words.Contains(word) && !practised.Add(word)).ToArray();
        var tooMany = own.Length + Due(guests).Count() - most;
        Word[] kept = [.. own.Except(again.TakeLast(tooMany))];
        Word[] words = [.. kept, .. Ask(Due(guests), most - kept.Length)];
        return new(words, [], Seat(guests, placesIn(game, words.Length), (question, word) => course.Alike.CanBeToldApart(words[question], word)));
    }

    /// <summary>The game's own sounds and earlier ones, with the old words that begin so. Who knows them finds them.</summary>
    private Guests InviteToSounds()
    {
        List<Beginning> sounds = [.. game.Read<BubbleEntry>().Sounds!.Select(Fill)]; // It asks for sounds.
        var earlier = course.Worlds.Take(game.World.Number - 1).SelectMany(static world => world.Sounds ?? new Dictionary<string, string>())
            .Select(sound => new Beginning(sound.Key, [course.FindWord(sound.Value)!])) // The course has looked for them.
            .Where(static sound => sound.Words[0].Text.StartsWith(sound.Letters, StringComparison.OrdinalIgnoreCase))
            .Where(sound => !sounds.Any(own => own.Begins(sound.Words[0].Text))).ToList();
        while (sounds.Count < WordBubblesMaker.MostSounds && earlier.MaxBy(sound => DueFor(sound).Count()) is { } next && DueFor(next).Any())
        {
            sounds.Add(Fill(next));
            earlier.Remove(next);
        }

        var places = WordBubblesMaker.PlacesIn(game, sounds.Count);
        return new([], sounds, Seat(old, places, (question, word) => !course.Alike.MayBegin(sounds[question], word)));

        Beginning Fill(Beginning sound) => sound with { Words = [.. sound.Words, .. Ask(DueFor(sound), MostForSound - sound.Words.Count)] };

        IEnumerable<OldWord> DueFor(Beginning sound) =>
            Due(old).Where(known => !sound.Words.Contains(known.Word) && course.Alike.NamesOf(known.Word).All(sound.Begins));
    }

    /// <summary>Words whose next question is due; first those that were asked for too seldom, then those that wait the longest.</summary>
    private IEnumerable<OldWord> Due(IEnumerable<OldWord> words) => words.Where(known => known.WorldsToQuestion(_turn) <= 0)
        .OrderBy(known => known.WasAskedEnough(_turn)).ThenBy(known => known.WorldsToQuestion(_turn)).ThenBy(ThrowDice);

    /// <summary>What the world's file names, without old words that other games ask for often enough.</summary>
    private Word[] TakeOwn(IReadOnlyList<Word> named)
    {
        var spared = old.Where(known => named.Contains(known.Word) && known.TimesAsked > Returns.TimesAsked).ToArray();
        foreach (var known in spared)
        {
            known.LeaveOutOf(_turn);
        }

        return [.. named.Except(spared.Select(static known => known.Word))];
    }

    private Word[] Ask(IEnumerable<OldWord> due, int most)
    {
        var chosen = due.Take(most).ToArray();
        foreach (var known in chosen)
        {
            known.AskIn(_turn);
        }

        return [.. chosen.Select(static known => known.Word)];
    }

    /// <summary>Finds a place for each old word whose time has come, beside a question for which it can only be wrong.</summary>
    /// <param name="words">Those that may come.</param>
    /// <param name="places">How many wrong pictures each question has.</param>
    /// <param name="isWrong">Whether a word is wrong for the question of that number.</param>
    private Word[][] Seat(IEnumerable<OldWord> words, int[] places, Func<int, Word, bool> isWrong)
    {
        var waiting = words.Where(known => !known.IsMetIn(_turn) && known.WorldsToMeeting(_turn) <= 0)
            .OrderBy(known => known.WorldsToMeeting(_turn)).ThenBy(ThrowDice).ToList();
        var seated = new Word[places.Length][];
        for (var question = 0; question < places.Length; question++)
        {
            var free = Math.Max(1, places[question] - 1); // One place is for a new word.
            var share = 1 + (int)Math.Ceiling(waiting.Count / (double)(places.Length - question));

            // Those come first who will hardly find another question, such as a color.
            var later = Enumerable.Range(question + 1, places.Length - question - 1);
            var chosen = waiting.Where(known => isWrong(question, known.Word))
                .OrderBy(known => later.Count(next => isWrong(next, known.Word))).Take(Math.Min(free, share)).ToArray();
            foreach (var known in chosen)
            {
                known.ShowIn(_turn);
                waiting.Remove(known);
            }

            seated[question] = [.. chosen.Select(static known => known.Word)];
        }

        return seated;
    }

    private uint ThrowDice(OldWord known) => Dice.Throw(game.Number, known.Word.Id);
}
