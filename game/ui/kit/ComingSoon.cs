using App.UI.Audio;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;

namespace App.UI.Kit;

/// <summary>The kind answer where a game or page is tapped that this build doesn't have yet.</summary>
public static class ComingSoon
{
    private const string Voice = "voice_game_soon";

    /// <summary>Asked before anything covers the screen. When true, the child has been told, and stays where it is.</summary>
    public static bool Answers(string route)
    {
        if (GlobalContext.Need<Navigator>().CanOpen(route))
        {
            return false;
        }

        Log.Warning($"Nobody knows how to open '{route}'; the child stays where it is.");
        UiSounds.Play(UiSounds.Wrong);
        Loop.Forget(Narrator.Say(Voice, Speakers.Kivo, Application.RunToken));
        return true;
    }
}
