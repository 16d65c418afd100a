using ContentPack.Activities;
using ContentPack.Building;
using ContentPack.Lessons;

namespace ContentPack.Games.WordGames;

/// <summary>Moles come out of their holes with pictures. The one whose word is heard is to be caught.</summary>
public sealed class WordTapperMaker : IGameMaker
{
    internal const string Name = "word_tapper";

    /// <summary>With old words that come back: small children catch no more with pleasure.</summary>
    internal const int MostQuestions = 10;

    private const double QuestionsInRound = 3;
    private const int SecondsBeforeRepeat = 5;

    // A small child that has seen its picture still needs two to get there with the mouse.
    private const int LeastSeconds = 3;

    // In the last lesson of a world a word has only one try; but not while everything is new.
    private const int FirstHardWorld = 3;

    public string Kind => "WORD_TAPPER";

    public string Icon => "backhand-index-pointing-up";

    public IEnumerable<Word> AskedIn(Game game, Course course) => game.Read<IReadOnlyList<Word>>();

    /// <summary>How many wrong pictures each question has.</summary>
    internal static int[] PlacesIn(Game game, int questions)
    {
        var rounds = Enumerable.Range(0, questions).Select(question => RoundOf(question, questions));
        return [.. rounds.Select(round => game.Difficulty.In(round, RoundsIn(questions)).Between(2, HolesIn(game) - 1))];
    }

    public IEnumerable<Product> Make(Game game, Course course)
    {
        var old = course.Returns.In(game);
        var words = old.Questions;
        var places = PlacesIn(game, words.Count);
        var content = new LpWordTapper.GetWordTapperContentResponse
        {
            ActivityScoring = ActivityFile.Scoring,
            Environment = new()
            {
                EnvironmentType = Places.OfMoles(game.World.Environment),
                Host = Host.For(game, course, SecondsBeforeRepeat),
                HolesPositions = { Holes.Lay(HolesIn(game)) },
            },
            Game = new() { InstructionsAudio = game.Voices.AddressOf("Listen! Tap the right pictures!") },
        };
        if (IsHard(game))
        {
            content.ActivityScoring.GameMode = LpActivityV2.GameMode.Boss;
        }

        foreach (var round in words.Index().GroupBy(question => RoundOf(question.Index, words.Count)))
        {
            content.Game.Rounds.Add(new LpWordTapper.Round
            {
                SecondsVisible = game.Difficulty.In(round.Key, RoundsIn(words.Count)).Between(5, LeastSeconds),
                Phases = { round.Select(question => Ask(question.Item, question.Index)) },
            });
        }

        return game.Write(content, words[0]);

        LpWordTapper.Phase Ask(Word word, int question) => new()
        {
            Label = word.Text,
            CorrectWord = word.ToContent(),
            IncorrectWords = { Others(word, old.Beside[question]).Take(places[question]).Select(static other => other.ToContent()) },
        };

        // Old words that come back, the game's own ones, and others that the child knows.
        IEnumerable<Word> Others(Word right, IReadOnlyList<Word> guests)
        {
            var near = words.Where(word => word != right && course.Alike.CanBeToldApart(right, word))
                .OrderBy(word => Dice.Throw(game.Number, right.Id + word.Id));
            return guests.Concat(near).Concat(course.WrongAnswers.For(game, right, Holes.Most, without: words.Concat(guests)));
        }
    }

    private static int RoundsIn(int questions) => Math.Max(1, (int)Math.Round(questions / QuestionsInRound));

    private static int RoundOf(int question, int questions) => question * RoundsIn(questions) / questions;

    private static bool IsHard(Game game) => game.World.Number >= FirstHardWorld && game.Lesson == game.World.Lessons[^1];

    private static int HolesIn(Game game) => Math.Min(game.Difficulty.Between(Holes.Fewest, Holes.Most) + (IsHard(game) ? 1 : 0), Holes.Most);
}
