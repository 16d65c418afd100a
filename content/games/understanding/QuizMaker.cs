using System.Text.RegularExpressions;
using ContentPack.Activities;
using ContentPack.Building;
using ContentPack.Lessons;
using ContentPack.Reading;
using ContentPack.Stage;

namespace ContentPack.Games.Understanding;

/// <summary>The quizmaster asks about a picture: yes or no? In every fifth world he has his clock with him.</summary>
public sealed partial class QuizMaker : IGameMaker
{
    private const string Quizmaster = "quizmaster";
    private const string Tutorial = "quiz_show_tutorial_video";
    private const int WorldsToClock = 5;

    public string Kind => "QUIZ_SHOW";

    public string Icon => "trophy";

    public IEnumerable<Product> Make(Game game, Course course)
    {
        // The first one is of this world; all others are mixed, so that nobody is right who taps yes and no by turns.
        var known = course.Recall.QuestionsFor(game).ToArray();
        CourseCheck.CheckAsksOnce(known, static question => $"{question.Picture.Text}: {question.Text}");
        Question[] questions = [.. known.Take(1), .. known.Skip(1).OrderBy(question => Dice.Throw(game.Number, question.Text))];
        if (questions.Length == 0)
        {
            return [];
        }

        foreach (var question in questions)
        {
            Check(question, course);
        }

        var tutorial = game.Films.PlaceOf($"{Quizmaster} middle asks | Quizmaster: Hello! I ask, and you tap yes or no.", StageFilms.NoGround);
        game.Sheet.AddName(Tutorial, Path.GetFileName(tutorial));
        var scoring = ActivityFile.Scoring;
        scoring.GameMode = game.World.Number % WorldsToClock == 0 ? LpActivityV2.GameMode.Boss : LpActivityV2.GameMode.Normal;
        var content = new LpQuizShow.GetQuizShowContentResponse
        {
            ActivityScoring = scoring,
            Environment = new()
            {
                EnvironmentType = "Studio",
                Host = new()
                {
                    WelcomeVideos = { Film("waves", "Welcome to the quiz show!"), Film("waves", "Boys and girls, here is the first question!") },
                    ReactionVideos = new()
                    {
                        // Each begins with words of its own: none is heard twice running.
                        Correct =
                        {
                            Film("delighted", "That's right! One point for you!"),
                            Film("delighted", "Wow!"),
                            Film("dances", "Hooray!"),
                            Film("delighted", "Good job!"),
                            Surprise(
                                "Great!",
                                "banana 4/5 small falls, quizmaster surprised | Quizmaster: Oh!",
                                "banana goes, quizmaster laughs | Quizmaster: That's funny!"),
                            Surprise("Very good!", "pip 4/5 small pops, quizmaster surprised | Pip: Hooray!", "pip goes, quizmaster laughs | Quizmaster: Oh!"),
                        },

                        // One for each card, which tells how it really is.
                        TryAgain = { questions.Select(question => Tell(question)) },
                        NiceTry = { questions.Select(question => Tell(question, "Oh! Nice try!")) },
                    },
                },
            },
            Game = new()
            {
                Rounds =
                {
                    questions.Select((question, i) => new LpQuizShow.Round
                    {
                        Round_ = i + 1,
                        Video = Film("asks", question.Text),
                        Image = game.Show(question.Picture, question.Text).Image,
                        IsCorrect = question.Answer,
                    }),
                },
            },
        };
        return game.Write(content);

        // He is glad, and then something happens that he didn't expect: so near that the screen shows both of them, and he stays as large.
        string Surprise(string praise, params IEnumerable<string> moments) =>
            game.Films.AddressOf(string.Join('\n', moments.Prepend($"{Quizmaster} middle delighted | Quizmaster: {praise}")), StageFilms.NoGround);

        string Tell(Question question, params IEnumerable<string> before) =>
            Play(question.Seen.Length == 0 ? "almost" : $"almost, {question.Seen}", before.Append(question.Reply), question.Place);

        string Film(string gesture, params IEnumerable<string> lines) => Play(gesture, lines);

        string Play(string orders, IEnumerable<string> lines, Place? source = null) => game.Films.AddressOf(
            $"{Quizmaster} middle {orders} | {string.Join(" / ", lines.Select(static line => $"Quizmaster: {line}"))}", StageFilms.NoGround, source);
    }

    /// <exception cref="SourceException">The picture, the answer and what the quizmaster says don't fit together.</exception>
    private static void Check(Question question, Course course)
    {
        var (begin, answer, other) = question.Answer ? ("Yes", "yes", "no") : ("No", "no", "yes");
        if (!question.Reply.StartsWith(begin, StringComparison.Ordinal))
        {
            throw question.Mistake($"\"{question.Text}\" has the answer {answer}, " +
                $"so what the quizmaster says then has to begin with {begin}, too: \"{question.Reply}\"");
        }

        if (IsTrue(question, course) == !question.Answer)
        {
            var wayOut = question.Answer ? "; if it may rightly be called so, write that behind its sentence in \"words\"" : "";
            throw question.Mistake($"the picture shows the {question.Picture.Text}, so \"{question.Text}\" has the answer {other}{wayOut}");
        }

        if (question.Answer)
        {
            course.Told.Check(question, question.Text, question.Picture);
        }
        else if ((question.Picture.AlsoSaid ?? []).Contains(AskedName().Match(question.Text).Groups["name"].Value))
        {
            course.Doubts.Add(question.Mistake($"could a child rightly say yes to \"{question.Text}\"? " +
                $"In \"words\", the {question.Picture.Text} may be called so"));
        }

        if (course.Told.FindOtherName(question.Reply, question.Picture) is { } told)
        {
            throw question.Mistake($"the picture shows the {question.Picture.Text}, but the quizmaster says \"{question.Reply}\", " +
                $"and that is {Told.Describe(told, question.Picture)}");
        }
    }

    /// <summary>Whether the picture says yes. Null where it may say both, or where nobody can tell, as in "Is it a pink pig?".</summary>
    private static bool? IsTrue(Question question, Course course)
    {
        var picture = question.Picture;
        if (course.Told.IsCaller(picture, question.Text))
        {
            return true;
        }

        var colours = PictureColours.Of(course.Alike.DrawingOf(picture));
        var told = AskedColour().Match(question.Text).Groups;
        if (colours.Contains(told["colour"].Value) && (!told["who"].Success || course.Told.WordsFor(told["who"].Value).Contains(picture)))
        {
            return colours.Count == 1 ? true : null; // For some the sun is orange.
        }

        if (AskedName().Match(question.Text) is not { Success: true } asked)
        {
            return null;
        }

        var (name, isThing) = (asked.Groups["name"].Value, asked.Groups["one"].Success);
        if (picture.IsNamedIn(name))
        {
            // A hen is a chicken. A child may call a wolf a dog, and that is a word of its own.
            var names = (picture.AlsoSaid ?? []).Where(other => course.FindWord(other) is null).Prepend(picture.Text);
            return names.Contains(name, StringComparer.OrdinalIgnoreCase) ? true : null;
        }

        var others = course.Told.WordsFor(name).Where(other => isThing || other.Category == picture.Category);
        return others.Any(other => !course.Alike.IsThere(other, picture)) ? false : null;
    }

    [GeneratedRegex(@"^(?:Is|Are) (?:it|he|she|this|that|they|these|those) (?<one>an? )?(?<name>(?:\w+ )?\w+)\?$")]
    private static partial Regex AskedName();

    /// <summary>Of the picture, or of somebody by name: the sky has its own color, and not all apples are red.</summary>
    [GeneratedRegex(@"^(?:Is|Are) (?:it|he|she|they|(?:this|that|these|those|the)(?: (?<who>[\w ]+))?|(?<who>[A-Z]\w+)) (?<colour>\w+)\?$")]
    private static partial Regex AskedColour();
}
