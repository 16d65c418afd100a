using App.Activities;
using App.BubblePopper.Scripts.Game;
using App.Startup.Scripts;
using App.UI.Kit;
using App.WordTapper.Scripts.Game;
using Zerin.Engine;

[assembly: Scenes<App.WordGames.WordGameScenes>]

namespace App.WordGames;

/// <summary>Names the scenes of the fast games. Each builds its picture when it knows its place.</summary>
public sealed class WordGameScenes : IScenes
{
    private const int MolesInTheGarden = 49075;
    private const int BubblesOverTheMeadow = 49144;

    public static void Register()
    {
        Samples.RegisterPage("WordTapper", BuildTapper, static navigator => SampleActivity.Open(navigator, "WORD_TAPPER", MolesInTheGarden));
        Samples.RegisterPage("BubblePopper", BuildBubbles, static navigator => SampleActivity.Open(navigator, "WORD_BUBBLES", BubblesOverTheMeadow));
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
