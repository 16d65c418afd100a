using ContentPack.Activities;
using ContentPack.Building;
using ContentPack.Lessons;

namespace ContentPack.Games.Understanding;

/// <summary>Two friends talk to each other in a short film, and somebody asks about it.</summary>
public sealed class ListeningMaker : IGameMaker
{
    private const int SecondsOfRest = 9;

    // Between them comes what they speak of.
    private static readonly string[] Places = ["far-left", "far-right", "inner-left small", "inner-right small"];

    public string Kind => "LISTEN_FOR_MEANING";

    public string Icon => "ear";

    public IEnumerable<Word> AskedIn(Game game, Course course) => course.Recall.ConversationsFor(game).Select(static conversation => conversation.Talk.Right);

    public IEnumerable<Product> Make(Game game, Course course)
    {
        var conversations = course.Recall.ConversationsFor(game).ToArray();
        if (conversations.Length == 0)
        {
            return [];
        }

        foreach (var conversation in game.World.Conversations)
        {
            HeardAnswer.Check(conversation);
            WrongPictures.Check(conversation, course, conversation.Question, conversation.Right, conversation.Wrong);
        }

        var host = FindWatcher([.. conversations.Select(static conversation => conversation.Talk)], course.Friends.MetAt(game));
        // There may be two questions only: a mistake in one of them leaves two stars.
        var scoring = ActivityFile.Scoring;
        scoring.StarsEarned[1].Minimum = 0.49f;
        var content = new LpListenForMeaning.GetListenForMeaningContentResponse
        {
            ActivityScoring = scoring,
            Environment = new()
            {
                Background = "listening_cinema",
                Host = new()
                {
                    QuestionInstructionsAudio = game.Voices.AddressOf("Listen to the friends. Then tap the right picture."),
                    InactivityAudio = game.Voices.AddressOf("Which picture is it?"),
                    SecondsBeforeInactivityAudio = SecondsOfRest,
                    Reactions = new()
                    {
                        Correct = new() { Audios = { Praise.Of(game, host) }, Videos = { Praise.Films(game, course) } },
                        Incorrect = new() { Audios = { Praise.AfterMistakes(game, host) } },
                    },
                },
            },
            Game = new()
            {
                Rounds =
                {
                    conversations.Select(static conversation => conversation.Talk).Select((conversation, i) => new LpListenForMeaning.ListenForMeaningRound
                    {
                        RoundNumber = i + 1,
                        Prompt = new()
                        {
                            Text = conversation.Question,
                            Audio = game.Voices.AddressOf(conversation.Question),
                            Video = game.Films.AddressOf(ScriptOf(conversation), conversations[i].Place.Environment, conversation.Place),
                        },
                        CorrectWord = conversation.Right.ToContent(),
                        IncorrectWords = { conversation.Wrong.Select(static word => word.ToContent()) },
                    }),
                },
            },
        };
        return game.Write(content);
    }

    /// <summary>Sits before the screen with the popcorn: nobody of whom they talk there, and who is on it least. Gus likes popcorn best.</summary>
    private static string FindWatcher(Conversation[] talks, IEnumerable<string> friends)
    {
        return friends.OrderBy(friend => IsAbout(talks[0], friend)).ThenBy(friend => talks.Count(talk => IsAbout(talk, friend)))
            .ThenBy(friend => IsSeen(talks[0], friend)).ThenBy(friend => talks.Count(talk => IsSeen(talk, friend)))
            .ThenByDescending(static friend => friend == "gus").ThenByDescending(static friend => friend == "pip").First();

        static bool IsSeen(Conversation talk, string friend) => Friends.Names(ScriptOf(talk), friend);

        static bool IsAbout(Conversation talk, string friend) =>
            Friends.Names(talk.Question, friend) || talk.Right.Text.Equals(friend, StringComparison.OrdinalIgnoreCase) ||
            (IsSeen(talk, friend) && !talk.Lines.Any(line => line.Speaker == friend));
    }

    /// <summary>Who listens does something, too, unless what is seen has something better for it.</summary>
    private static string ScriptOf(Conversation conversation)
    {
        var friends = conversation.Lines.Select(static line => line.Speaker).Distinct().ToArray();
        var entrance = string.Join(", ", friends.Zip(Places, static (friend, place) => $"{friend} {place}"));
        var last = conversation.Lines.Count - 1;
        var moments = conversation.Lines.Zip(conversation.Seen).Select((moment, i) => MomentOf(moment.First, moment.Second, isLast: i == last));
        return $"{entrance}\n{string.Join('\n', moments)}";

        string MomentOf(Spoken line, string seen, bool isLast)
        {
            var gesture = isLast ? "laughs" : line.Text.EndsWith('?') ? "thinks" : "looks";
            var listeners = friends.Where(friend => friend != line.Speaker && !seen.Contains($"{friend} ", StringComparison.Ordinal));
            return $"{string.Join(", ", listeners.Select(friend => $"{friend} {gesture}").Append(seen))} | {line.Who}: {line.Text}";
        }
    }
}
