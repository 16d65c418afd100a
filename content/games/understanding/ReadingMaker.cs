using ContentPack.Building;
using ContentPack.Lessons;
using ContentPack.Reading;

namespace ContentPack.Games.Understanding;

/// <summary>A few words are read, and the picture that they mean is to be found.</summary>
public sealed class ReadingMaker : IGameMaker
{
    internal const string Name = "read_for_meaning";

    private const string Host = "kivo";
    private const int SecondsOfRest = 9;
    private const int WrongForOldWords = 2;

    private static readonly string[] Reminders = ["Which picture is it?", "Tap the right one!", "Read the words. Then tap the right picture."];

    public string Kind => "READ_FOR_MEANING";

    public string Icon => "magnifying-glass-tilted-left";

    public IEnumerable<Word> AskedIn(Game game, Course course) => game.Read<IReadOnlyList<Round>>().Select(static round => round.Right);

    /// <summary>Those that come back after the world's own lines, until there are six rounds, or seven in the second half of the course.</summary>
    internal static int OldWordsIn(Game game) => Math.Max(0, game.Difficulty.Between(6, 7) - game.Read<IReadOnlyList<Round>>().Count);

    public IEnumerable<Product> Make(Game game, Course course)
    {
        var own = game.Read<IReadOnlyList<Round>>();
        Round[] rounds = [.. own, .. course.Returns.In(game).Questions.Select(AskAgain)];
        CourseCheck.CheckAsksOnce(own, static round => round.Text);
        foreach (var round in own)
        {
            WrongPictures.Check(round, course, round.Text, round.Right, round.Wrong);
            course.Told.Check(round, round.Text, round.Right);
        }

        var content = new LpReadForMeaning.GetReadForMeaningContentResponse
        {
            Environment = new()
            {
                Background = "reading_tree",
                Host = new()
                {
                    QuestionInstructionsAudio = game.Voices.AddressOf("Read the words. Then tap the right picture."),
                    Reactions = new()
                    {
                        Correct = new() { Audios = { Praise.Of(game, Host) }, Videos = { Praise.Films(game, course) } },
                        Incorrect = new() { Audios = { Praise.AfterMistakes(game, Host) } },
                    },
                },
            },
            Game = new()
            {
                Rounds =
                {
                    rounds.Select((round, i) => new LpReadForMeaning.ReadForMeaningRound
                    {
                        Prompt = new()
                        {
                            Text = round.Text,
                            Audio = round.Text == round.Right.Text ? round.Right.ToContent().Audio : game.Voices.AddressOf(round.Text),
                        },
                        CorrectWord = game.Show(round.Right, round.Text),
                        IncorrectWords = { round.Wrong.Select(static word => word.ToContent()) },
                        InactivityAudio = game.Voices.AddressOf(Reminders[i % Reminders.Length]),
                        SecondsBeforeInactivityAudio = SecondsOfRest,
                    }),
                },
            },
        };
        return game.Write(content);

        Round AskAgain(Word word) => new(word.Text, word, [.. course.WrongAnswers.For(game, word, WrongForOldWords, heard: false)]);
    }

    private sealed record Round(string Text, Word Right, IReadOnlyList<Word> Wrong) : Placed;
}
