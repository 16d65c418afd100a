using System.Numerics;
using App.ScoreScreen.Scripts;
using Kivo.Tests.Play;
using Zerin.BookPlayer.V3;
using Zerin.Engine;

namespace Kivo.Tests.Books;

/// <summary>Opens the book, and turns the page before it has been read.</summary>
internal sealed class BookChild : ISkill
{
    public bool Use(GameDriver game)
    {
        // On the score screen there is another way on.
        if (!Scene.FindAll<ECSTimelineController>().Any() || Scene.FindAll<ScoreScreenController>().Any())
        {
            return false;
        }

        if (game.TryFind("ReadToMe") is { ActiveInTree: true } play)
        {
            game.Click(play);
        }
        else
        {
            game.Click(Screen.Size * new Vector2(0.97f, 0.5f));
        }

        return true;
    }
}
