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

        if (Array.Find(questions, static question => !question.Reply.StartsWith(question.Answer ? "Yes" : "No", StringComparison.Ordinal)) is { } crossed)
        {
            throw crossed.Mistake($"\"{crossed.Text}\" has the answer {(crossed.Answer ? "yes" : "no")}, so what the quizmaster says then has to begin with {(crossed.Answer ? "Yes" : "No")}, too: \"{crossed.Reply}\"");
        }

        if (Array.Find(questions, question => IsTrue(question, course) == !question.Answer) is { } untrue)
        {
            throw untrue.Mistake($"the picture shows the {untrue.Picture.Text}, so \"{untrue.Text}\" has the answer {(untrue.Answer ? "no; if it may rightly be called so, write that behind its sentence in \"words\"" : "yes")}");
        }

        if (questions.Select(question => (Question: question, Other: question.Answer ? course.Shown.FindUnseen(question.Text, question.Picture) : null)).FirstOrDefault(static found => found.Other is not null) is { Other: { } unseen, Question: var strange })
        {
            throw strange.Mistake($"the picture shows the {strange.Picture.Text}, but \"{strange.Text}\" is asked about {Shown.Describe(unseen)}, and so a child would say no");
        }

        if (questions.Select(question => (Question: question, Other: FindOther(question, course))).FirstOrDefault(static found => found.Other is not null) is { Other: { } other, Question: var about })
        {
            throw about.Mistake($"the picture shows the {about.Picture.Text}, but the quizmaster says \"{about.Reply}\", and that is {Shown.Describe(other)}");
        }

        game.Sheet.AddName(Tutorial, Path.GetFileName(game.Films.PlaceOf($"{Quizmaster} middle asks | Quizmaster: Hello! I ask, and you tap yes or no.", StageFilms.NoGround)));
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
                            Film("delighted", "That's right! One point for you!"), Film("delighted", "Wow!"), Film("dances", "Hooray!"), Film("delighted", "Good job!"),
                            Surprise("Great!", "banana 4/5 small falls, quizmaster surprised | Quizmaster: Oh!", "banana goes, quizmaster laughs | Quizmaster: That's funny!"),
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

    /// <summary>"Is it a pig?" "Is the pig pink?" Null where it asks for something else than a name or the color of most of it, as in "Is it a pink pig?", or where both names could be right.</summary>
    private static bool? IsTrue(Question question, Course course)
    {
        if (course.Shown.CallersIn(question.Text).ToArray() is { Length: > 0 } callers)
        {
            return callers.Contains(question.Picture);
        }

        if (AskedColour().Match(question.Text) is { Success: true } asked && PictureColours.Of(course.Alike.DrawingOf(question.Picture)).Contains(asked.Groups["colour"].Value))
        {
            return true;
        }

        var (picture, match) = (question.Picture, AskedName().Match(question.Text));
        var (name, isThing) = (match.Groups["name"].Value, match.Groups["one"].Success);
        return !match.Success ? null
            : (picture.AlsoSaid ?? []).Prepend(picture.Text).Contains(name, StringComparer.OrdinalIgnoreCase) ? true
            : !picture.IsNamedIn(name) && course.AllWords.Any(word => $" {name}".EndsWith($" {word.Text}", StringComparison.OrdinalIgnoreCase) && (isThing || word.Category == picture.Category) && !course.Alike.ArePictures(word, picture)) ? false : null;
    }

    /// <summary>What the picture would have to be: "No! It's a little ant."</summary>
    private static Word? FindOther(Question question, Course course) =>
        ItsName().Match(question.Reply) is not { Success: true } match ? null
            : question.Picture.IsNamedIn(match.Value) ? course.Shown.FindUnseen(match.Value, question.Picture)
            : course.AllWords.FirstOrDefault(word => word.Text.Equals(match.Groups[1].Value, StringComparison.OrdinalIgnoreCase));

    [GeneratedRegex(@"^Is (?:it|he|she) (?<one>an? )?(?<name>(?:\w+ )?\w+)\?$")]
    private static partial Regex AskedName();

    [GeneratedRegex(@"^(?:Is|Are) .* (?<colour>\w+)\?$")]
    private static partial Regex AskedColour();

    [GeneratedRegex(@"It's an? [\w, ]*?(\w+)[.!]")]
    private static partial Regex ItsName();
}
