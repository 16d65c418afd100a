using App.Activities.Frame;
using App.Activities.WordGames.Bubbles;
using App.BubblePopper.Scripts.Game;
using App.Core.Startup;
using App.WordTapper.Scripts.Game;
using Zerin.Engine;

[assembly: Scenes<App.Activities.WordGames.WordGameScenes>]

namespace App.Activities.WordGames;

/// <summary>Names the scenes of the fast games. Each builds its picture when it knows its place.</summary>
public sealed class WordGameScenes : IScenes
{
    public static void Register()
    {
        SampleActivity.RegisterPage("WordTapper", BuildTapper, "WORD_TAPPER");
        SampleActivity.RegisterPage("BubblePopper", BuildBubbles, "WORD_BUBBLES");
    }

    private static IEnumerable<Node> BuildTapper() => [new Node("Camera", new Camera()), new Node("Game", new WordTapperGame())];

    private static IEnumerable<Node> BuildBubbles()
    {
        var (place, bubbles) = (new BubblePlace(), new BubbleField());
        return
        [
            new Node("Camera", new Camera()),
            place,
            new Node("Bubbles", bubbles),
            new Node("Game", new BubblePopperGame { Bubbles = bubbles, Place = place }),
        ];
    }
}
