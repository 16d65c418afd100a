using App.Activities.Books.Narration;
using App.Activities.Frame;
using App.Core.Startup;
using BookPlayer.Scripts.Bookplayer;
using Zerin.Engine;

[assembly: Scenes<App.BookActivity.Scripts.BookScenes>]

namespace App.BookActivity.Scripts;

/// <summary>The table. The book comes onto it with its content.</summary>
public sealed class BookScenes : IScenes
{
    public static void Register()
    {
        BookSounds.Register();
        SampleActivity.RegisterPage("BookActivity", Build, "BOOK");
    }

    private static IEnumerable<Node> Build()
    {
        var context = new BookPlayerContext();
        return [new Node("Camera", new Camera()), new Node("BookPlayer", context), new Node("Game", new BookActivity { BookPlayerContext = context })];
    }
}
