using ContentPack.Activities;
using ContentPack.Building;
using ContentPack.Lessons;

namespace ContentPack.Games.WordGames;

/// <summary>Moles come out of their holes with pictures. The one whose word is heard is to be caught.</summary>
public sealed class WordTapperMaker : IGameMaker
{
    private const int PhasesInRound = 3;
    private const int SecondsBeforeRepeat = 5;

    // A small child that has seen its picture still needs two to get there with the mouse.
    private const int LeastSeconds = 3;

    // In the last lesson of a world a word has only one try; but not while everything is new.
    private const int FirstHardWorld = 3;

    public string Kind => "WORD_TAPPER";

    public string Icon => "backhand-index-pointing-up";

    public IEnumerable<Product> Make(Game game, Course course)
    {
        var words = game.Read<IReadOnlyList<Word>>();
        var place = game.World.Number % 2 == 0 ? "beach" : "garden";
        var isHard = game.World.Number >= FirstHardWorld && game.Lesson == game.World.Lessons[^1];
        var holes = Math.Min(game.Difficulty.Between(Holes.Fewest, Holes.Most) + (isHard ? 1 : 0), Holes.Most);
        var content = new LpWordTapper.GetWordTapperContentResponse
        {
            ActivityScoring = ActivityFile.Scoring,
            Environment = new() { EnvironmentType = place, Host = Host.For(game, course, SecondsBeforeRepeat), HolesPositions = { Holes.Lay(holes) } },
            Game = new() { InstructionsAudio = game.Voices.AddressOf("Look and listen. Tap the picture that you hear!") },
        };
        if (isHard)
        {
            content.ActivityScoring.GameMode = LpActivityV2.GameMode.Boss;
        }

        var rounds = words.Chunk(PhasesInRound).ToArray();
        foreach (var (number, round) in rounds.Index())
        {
            var difficulty = game.Difficulty.In(number, rounds.Length);
            content.Game.Rounds.Add(new LpWordTapper.Round
            {
                SecondsVisible = difficulty.Between(5, LeastSeconds),
                Phases = { round.Select(word => Ask(word, difficulty.Between(2, holes - 1))) },
            });
        }

        return game.Write(content, words[0]);

        LpWordTapper.Phase Ask(Word word, int wrong) => new()
        {
            Label = word.Text,
            CorrectWord = word.ToContent(),
            IncorrectWords = { Others(game, course, word, words).Take(wrong).Select(static other => other.ToContent()) },
        };
    }

    /// <summary>The game's own words first, then others that the child knows.</summary>
    private static IEnumerable<Word> Others(Game game, Course course, Word right, IReadOnlyList<Word> own)
    {
        var near = own.Where(word => word != right && !course.Alike.ArePictures(right, word) && !course.Alike.AreSounds(right, word))
            .OrderBy(word => Dice.Throw(game.Number, right.Id + word.Id));
        return near.Concat(course.WrongAnswers.For(game, right, Holes.Most, without: own));
    }
}
