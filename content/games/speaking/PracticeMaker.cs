using ContentPack.Building;
using ContentPack.Lessons;

namespace ContentPack.Games.Speaking;

/// <summary>The child says one word after another, and a friend says it again in its own voice: Pip, as soon as she has hatched.</summary>
public sealed class PracticeMaker : IGameMaker
{
    internal const string Name = "speech_rec";

    /// <summary>With old words that come back. Of more, the last screen couldn't have buttons for small fingers.</summary>
    internal const int MostWords = 7;

    public string Kind => "SPEECH_REC";

    public string Icon => "microphone";

    public IEnumerable<Word> AskedIn(Game game, Course course) => game.Read<IReadOnlyList<Word>>();

    public IEnumerable<Product> Make(Game game, Course course)
    {
        var words = course.Returns.In(game).Questions;
        var host = course.Friends.MetAt(game).Take(2).Last();
        game.BringFriends();
        var content = new LpSpeechRec.GetSpeechRecContentResponse
        {
            Environment = new()
            {
                Background = "speaking_garden",
                Host = new()
                {
                    Audio = new()
                    {
                        Intro = game.Voices.AddressOf("I say a word, and you say it after me."),
                        Reactions = new()
                        {
                            Great = { Lines("Great!", "Hooray!", "Wow!", "Yes! That's right!", "You did it!") },
                            Good = { Lines("Good job!", "Great!") },
                            Incorrect = { Lines("Almost!", "Oops! Listen again!", "Once more!") },
                        },
                        Microphone = new()
                        {
                            AskParent = game.Voices.AddressOf("We need a microphone. Please ask a grown-up."),
                            Disabled = game.Voices.AddressOf("The microphone is off. Please ask a grown-up to turn it on."),
                        },
                    },
                },
            },
            Game = new() { Words = { words.Select(static word => word.ToContent()) } },
        };
        return game.Write(content, words[1 % words.Count]); // The moles before it show the first one.

        IEnumerable<string> Lines(params string[] lines) => lines.Select(line => game.Voices.AddressOf(line, host));
    }
}
