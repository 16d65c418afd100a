using App.UI.Media.Controls;
using Zerin.BookPlayer.V3;
using Zerin.Engine;
using Zerin.VideoPlayer.Data;

namespace Kivo.Tests.Play;

/// <summary>Lets a film, a song or a book go on that was stopped by chance.</summary>
internal sealed class RestingChild : ISkill
{
    public bool Use(GameDriver game)
    {
        var button = Scene.FindAll<IPlayback>().Any(static player => player.GetStatus() == VideoPlayerStatus.Paused) ? "Pause"
            : Scene.FindAll<ECSBookPlayerUIViewController>().Any(static hud => hud is { IsReady: true, IsPaused: true }) ? "PlayPause"
            : null;
        if (button is null || game.TryFind(button) is not { } node)
        {
            return false;
        }

        // Where the bar is hidden, a tap in the middle shows it.
        game.Click(game.IsReady(node) ? GameDriver.PlaceOf(node) : Screen.Size / 2);
        return true;
    }
}
