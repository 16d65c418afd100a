using ContentPack.Activities;
using ContentPack.Building;
using ContentPack.Lessons;

namespace ContentPack.Games.Understanding;

/// <summary>Two friends talk to each other in a short film, and somebody asks about it.</summary>
public sealed class ListeningMaker : IGameMaker
{
    private const int SecondsOfRest = 9;

    private static readonly string[] Places = ["left big", "right big", "middle", "far-right small"];

    // Between them lies what is counted.
    private static readonly string[] PlacesAside = ["far-left", "far-right", "middle", "inner-right small"];

    public string Kind => "LISTEN_FOR_MEANING";

    public string Icon => "ear";

    public IEnumerable<Product> Make(Game game, Course course)
    {
        var conversations = course.Recall.ConversationsFor(game).ToArray();
        if (conversations.Length == 0)
        {
            return [];
        }

        foreach (var conversation in game.World.Conversations)
        {
            WrongPictures.Check(game, course, conversation.Question, conversation.Right, conversation.Wrong);
        }

        // Gus has the popcorn. Before he comes, Pip has it.
        var host = course.Friends.MetAt(game).Take(3).Last();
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
                    conversations.Select((conversation, i) => new LpListenForMeaning.ListenForMeaningRound
                    {
                        RoundNumber = i + 1,
                        Prompt = new()
                        {
                            Text = conversation.Question,
                            Audio = game.Voices.AddressOf(conversation.Question),
                            Video = game.Films.AddressOf(ScriptOf(conversation)),
                        },
                        CorrectWord = conversation.Right.ToContent(),
                        IncorrectWords = { conversation.Wrong.Select(static word => word.ToContent()) },
                    }),
                },
            },
        };
        return game.Write(content);
    }

    /// <summary>The friends stand near, as their faces and hands tell as much as their words. Who listens does something, too.</summary>
    private static string ScriptOf(Conversation conversation)
    {
        var friends = conversation.Lines.Select(static line => line.Speaker).Distinct().ToArray();
        var entrance = string.Join(", ", friends.Zip(conversation.Seen is null ? Places : PlacesAside, static (friend, place) => $"{friend} {place}"));
        return $"{entrance}\n{string.Join('\n', conversation.Lines.Select((line, i) => $"{string.Join(", ", [.. Listen(line, i), .. Seen(i)])} | {line.Who}: {line.Text}"))}";

        IEnumerable<string> Seen(int number) => conversation.Seen?.Skip(number).Take(1) ?? [];

        IEnumerable<string> Listen(Spoken line, int number)
        {
            var gesture = number == conversation.Lines.Count - 1 ? "laughs" : line.Text.EndsWith('?') ? "thinks" : "looks";
            return friends.Where(friend => friend != line.Speaker).Select(friend => $"{friend} {gesture}");
        }
    }
}
