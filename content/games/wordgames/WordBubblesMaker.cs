using ContentPack.Building;
using ContentPack.Lessons;

namespace ContentPack.Games.WordGames;

/// <summary>Pictures float by in bubbles. Those that are heard are to be popped, all of them.</summary>
public sealed class WordBubblesMaker : IGameMaker
{
    internal const string Name = "word_bubbles";

    /// <summary>With old words that come back: five full rounds.</summary>
    internal const int MostQuestions = 5 * TargetsInRound;

    /// <summary>With earlier sounds that come back.</summary>
    internal const int MostSounds = 3 * TargetsInRound;

    private const int TargetsInRound = 2;
    private const int SecondsBeforeRepeat = 5;

    public string Kind => "WORD_BUBBLES";

    public string Icon => "bubbles";

    public IEnumerable<Word> AskedIn(Game game, Course course)
    {
        var entry = game.Read<BubbleEntry>();
        return entry.Words ?? entry.Sounds?.SelectMany(static sound => sound.Words) ?? [];
    }

    /// <summary>How many kinds of wrong pictures float beside each question at least.</summary>
    internal static int[] PlacesIn(Game game, int questions)
    {
        var rounds = (questions + TargetsInRound - 1) / TargetsInRound;
        return [.. Enumerable.Range(0, questions).Select(question => WrongIn(game.Difficulty.In(question / TargetsInRound, rounds)))];
    }

    public IEnumerable<Product> Make(Game game, Course course)
    {
        var old = course.Returns.In(game);
        var (words, sounds) = (old.Questions, old.Sounds);
        var bySound = sounds.Count > 0;
        var count = bySound ? sounds.Count : words.Count;
        if (count == 0)
        {
            throw game.Mistake("it needs words, or \"sounds\" with a line for each: s | sun star");
        }

        foreach (var sound in game.Read<BubbleEntry>().Sounds ?? [])
        {
            Check(sound, game, course);
        }

        game.BringFriends();
        var instructions = bySound ? "Listen to the sound. Pop the pictures that begin with it!" : "Listen! Pop the right pictures!";
        var content = new LpWordBubbles.GetWordBubblesContentResponse
        {
            Environment = new() { EnvironmentType = Places.OfBubbles(game.World.Environment), SecondsBeforeRepeat = SecondsBeforeRepeat },
            Game = new() { InstructionsAudio = game.Voices.AddressOf(instructions) },
        };
        var rounds = Enumerable.Range(0, count).Chunk(TargetsInRound).ToArray();
        foreach (var (number, round) in rounds.Index())
        {
            var difficulty = game.Difficulty.In(number, rounds.Length);
            var targets = round.Select(i => bySound ? HearSound(sounds[i], old.Beside[i]) : HearWord(words[i], old.Beside[i]));
            var phases = targets.Select(target => target.ToPhase(difficulty)).ToArray();
            content.Game.Rounds.Add(new LpWordBubbles.Round { Phases = { phases, phases.Select(Again) } });
        }

        return game.Write(content, bySound ? sounds[0].Words[0] : words[0]);

        Target HearWord(Word word, IEnumerable<Word> guests)
        {
            var near = words.Where(other => other != word && course.Alike.CanBeToldApart(word, other));
            var others = guests.Concat(near).Concat(course.WrongAnswers.For(game, word, 6, without: words));
            return new(word.Text, word.ToContent().Audio, [word], [.. others.Distinct()]);
        }

        Target HearSound(Beginning sound, IEnumerable<Word> guests)
        {
            var others = sounds.Where(other => other != sound).SelectMany(static other => other.Words).Concat(course.Recall.KnownAt(game).Reverse())
                .Where(word => !course.Alike.MayBegin(sound, word)).Take(6);
            return new(sound.Letters, game.Voices.AddressOf($"/{sound.Letters.ToLowerInvariant()}/"), sound.Words, [.. guests.Concat(others).Distinct()]);
        }
    }

    /// <exception cref="SourceException">A word would be right that begins with other letters.</exception>
    private static void Check(Beginning sound, Game game, Course course)
    {
        foreach (var word in sound.Words)
        {
            if (!word.Text.StartsWith(sound.Letters, StringComparison.OrdinalIgnoreCase))
            {
                throw game.Mistake($"\"{word.Text}\" doesn't begin with \"{sound.Letters}\", and that is what children look for; take words that do");
            }

            if (!course.Speech.IsHeardFirst(sound.Letters, word.Text))
            {
                course.Doubts.Add(game.Mistake($"does \"{word.Text}\" begin with the sound of \"{sound.Letters}\"? " +
                    "Children hear that, and look for pictures that do"));
            }
        }
    }

    private static int WrongIn(Difficulty difficulty) => difficulty.Between(2, 10);

    /// <summary>What was missed comes back before the round ends.</summary>
    private static LpWordBubbles.Phase Again(LpWordBubbles.Phase phase)
    {
        var again = phase.Clone();
        (again.PhaseName, again.AdaptivePhaseFor) = ($"{phase.PhaseName} again", phase.PhaseName);
        return again;
    }

    /// <summary>What a child hears, and what floats by then.</summary>
    private sealed record Target(string Name, string Audio, IReadOnlyList<Word> Right, IReadOnlyList<Word> Wrong)
    {
        public LpWordBubbles.Phase ToPhase(Difficulty difficulty) => new()
        {
            PhaseName = Name,
            PointsPossible = 1,
            TargetAudio = Audio,
            CorrectWords = { Fill(Right, Math.Max(Right.Count, difficulty.Between(2, 5))) },
            IncorrectWords = { Fill(Wrong, WrongIn(difficulty)) },
        };

        /// <summary>The same pictures again and again, until there are enough bubbles.</summary>
        private static IEnumerable<LpActivityV2.Word> Fill(IReadOnlyList<Word> words, int count) =>
            Enumerable.Range(0, words.Count > 0 ? count : 0).Select(number => words[number % words.Count].ToContent());
    }
}
