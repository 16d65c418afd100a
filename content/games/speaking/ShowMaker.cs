using ContentPack.Building;
using ContentPack.Lessons;
using ContentPack.Reading;

namespace ContentPack.Games.Speaking;

/// <summary>A show in which the child answers questions about pictures, in a word or in a sentence.</summary>
public sealed class ShowMaker : IGameMaker
{
    internal const string Name = "speech_production";

    /// <summary>Old words that come back, after the world's own questions.</summary>
    internal const int MostOldWords = 2;

    private const string Quizmaster = "quizmaster";
    private const string Figure = $"figure_{Quizmaster}";

    // What the question for old words can be about.
    private static readonly string[] Things = ["animals", "food", "things", "vehicles"];

    public string Kind => "SPEECH_PRODUCTION";

    public string Icon => "studio-microphone";

    public IEnumerable<Word> AskedIn(Game game, Course course) => game.Read<IReadOnlyList<Round>>().Select(static round => round.Picture);

    internal static bool CanAskFor(Word word) => Things.Contains(word.Category);

    public IEnumerable<Product> Make(Game game, Course course)
    {
        var own = game.Read<IReadOnlyList<Round>>();
        foreach (var round in own)
        {
            Check(round, course);
        }

        CourseCheck.CheckAsksOnce(own, static round => $"{round.Question} {round.Picture.Text}");
        Round[] rounds = [.. own, .. course.Returns.In(game).Questions.Select(static word => new Round("What is it?", word, word.Text))];
        game.BringFriends();
        // Nobody is right or wrong about itself, and nobody jumps for joy when a child is sad. What holds without a microphone, too.
        var praise = rounds.Any(static round => TrueAnswers.AreAskedFor(round.Question))
            ? new[] { Act("Thank you!", "hug"), Act("I like your answer!", "wave") }
            : [Act("Yes! That's right!", "delighted"), Act("Wow!", "delighted"), Act("Hooray!", "dance")];
        var content = new LpSpeechProduction.GetSpeechProductionContentResponse
        {
            Environment = new()
            {
                Background = "speech_show",
                Host = new()
                {
                    Welcome = Act("Welcome to the show!", "wave"),
                    Reactions = new()
                    {
                        Correct = { praise },
                        Incorrect = { Act("Almost!", "almost"), Act("Good try!", "almost") },
                        TryAgain = { Act("Your turn!", "point") },
                    },
                    Animations = new() { Atlas = $"{Figure}_atlas", Skeleton = $"{Figure}_skeleton" },
                },
            },
            Game = new()
            {
                Rounds =
                {
                    rounds.Select((round, i) => new LpSpeechProduction.SpeechProductionRound
                    {
                        RoundNumber = i + 1,
                        Prompt = new()
                        {
                            // Stands below the picture at the end. What a child likes, only the child can say.
                            Text = TrueAnswers.AreAskedFor(round.Question) ? round.Picture.Text : round.Answer,
                            Audio = game.Voices.AddressOf(round.Question, Quizmaster),
                            Animation = "ask",
                        },
                        CorrectWord = Answer(round),
                    }),
                },
            },
        };
        return game.Write(content, rounds[1 % rounds.Length].Picture);

        LpActivityV2.Word Act(string line, string gesture) => new() { Audio = game.Voices.AddressOf(line, Quizmaster), Animation = gesture };

        LpActivityV2.Word Answer(Round round)
        {
            var word = game.Show(round.Picture, $"{round.Question} {round.Picture.Text}"); // The same question comes with several pictures.
            var same = course.Games.Where(other => other.Kind == game.Kind).SelectMany(static other => other.Read<IReadOnlyList<Round>>())
                .Where(other => other.Question == round.Question).Select(static other => (other.Picture, other.Answers)).ToArray();
            word.CorrectResponses.Add(round.Answers.Union(TrueAnswers.Naming(round.Picture)).Union(TrueAnswers.To(round.Question, same, course)));
            if (round.Answer != round.Picture.Text)
            {
                word.Audio = game.Voices.AddressOf(round.Answer);
            }

            return word;
        }
    }

    /// <exception cref="SourceException">A child would learn something that the picture doesn't tell.</exception>
    private static void Check(Round round, Course course)
    {
        var (picture, answer) = (round.Picture, round.Answer);
        var others = course.AllWords.Where(word => word.Category == picture.Category && word.IsNamedIn(answer) && !course.Alike.IsThere(word, picture));
        if (!picture.IsNamedIn(answer) && (others.Any() || course.Told.FindOtherColour(answer, picture) is not null))
        {
            IEnumerable<string> right = others.Any() ? [picture.Text] : PictureColours.Of(course.Alike.DrawingOf(picture));
            throw round.Mistake($"the picture shows the {picture.Text}, but the first right answer is \"{answer}\", " +
                $"and so a child would learn that; begin with one that says \"{string.Join("\" or \"", right)}\"");
        }

        // What else a child wants or has, it knows better.
        foreach (var right in TrueAnswers.AreAskedFor(round.Question) ? [answer] : round.Answers)
        {
            course.Told.AskAbout(round, right, picture);
        }
    }

    /// <param name="Right">All that a child may rightly say, with ";" between. The first answer is the one it hears when it doesn't know.</param>
    private sealed record Round(string Question, Word Picture, string Right) : Placed
    {
        public IReadOnlyList<string> Answers { get; } = Right.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);

        public string Answer => Answers[0];
    }
}
