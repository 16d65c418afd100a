using ContentPack.Building;
using ContentPack.Lessons;

namespace ContentPack.Games.WordGames;

/// <summary>Pictures float by in bubbles. Those that are heard are to be popped, all of them.</summary>
public sealed class WordBubblesMaker : IGameMaker
{
    private const int TargetsInRound = 2;
    private const int SecondsBeforeRepeat = 5;

    // They sound the same at the beginning of some words.
    private static readonly string[] SameSounds = ["ckq", "gj", "sc"];

    public string Kind => "WORD_BUBBLES";

    public string Icon => "bubbles";

    public IEnumerable<Product> Make(Game game, Course course)
    {
        var entry = game.Read<BubbleEntry>();
        var bySound = entry.Sounds is { Count: > 0 };
        var targets = (bySound ? entry.Sounds!.Select(sound => HearSound(game, course, entry.Sounds!, sound)) : (entry.Words ?? []).Select(word => HearWord(game, course, entry.Words!, word))).ToArray(); // They were just seen.
        if (targets.Length == 0)
        {
            throw game.Mistake("it needs words, or \"sounds\" with a line for each: s | sun star");
        }

        var content = new LpWordBubbles.GetWordBubblesContentResponse
        {
            Environment = new() { EnvironmentType = game.World.Number % 2 == 0 ? "reef" : "meadow", SecondsBeforeRepeat = SecondsBeforeRepeat },
            Game = new() { InstructionsAudio = game.Voices.AddressOf(bySound ? "Listen to the sound. Pop the pictures that begin with it!" : "Pop the bubbles with the picture that you hear!") },
        };
        var rounds = targets.Chunk(TargetsInRound).ToArray();
        foreach (var (number, round) in rounds.Index())
        {
            var difficulty = game.Difficulty.In(number, rounds.Length);
            var phases = round.Select(target => target.ToPhase(difficulty)).ToArray();
            content.Game.Rounds.Add(new LpWordBubbles.Round { Phases = { phases, phases.Select(Again) } });
        }

        return game.Write(content, targets[0].Right[0]);
    }

    private static Target HearWord(Game game, Course course, IReadOnlyList<Word> own, Word word)
    {
        var others = own.Where(other => other != word && !course.Alike.ArePictures(word, other) && !course.Alike.AreSounds(word, other));
        return new(word.Text, word.ToContent().Audio, [word], [.. others.Concat(course.WrongAnswers.For(game, word, 6, without: own))]);
    }

    private static Target HearSound(Game game, Course course, IReadOnlyList<Beginning> all, Beginning sound)
    {
        var others = all.Where(other => other != sound).SelectMany(static other => other.Words).Concat(course.Recall.KnownAt(game).Reverse())
            .Distinct().Where(word => !MayBeginWith(sound.Letters, word)).Take(6);
        return new(sound.Letters, game.Voices.AddressOf($"/{sound.Letters}/"), sound.Words, [.. others]);
    }

    private static bool MayBeginWith(string sound, Word word) =>
        word.Text[0] == sound[0] || SameSounds.Any(same => same.Contains(sound[0]) && same.Contains(word.Text[0]));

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
            IncorrectWords = { Fill(Wrong, difficulty.Between(2, 10)) },
        };

        /// <summary>The same pictures again and again, until there are enough bubbles.</summary>
        private static IEnumerable<LpActivityV2.Word> Fill(IReadOnlyList<Word> words, int count) =>
            Enumerable.Range(0, words.Count > 0 ? count : 0).Select(number => words[number % words.Count].ToContent());
    }
}
