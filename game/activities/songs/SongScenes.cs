using App.Activities;
using App.Startup.Scripts;
using App.UI.Kit;

[assembly: Scenes<App.SongPlayer.SongScenes>]

namespace App.SongPlayer;

/// <summary>Names the scene in which songs are sung.</summary>
public sealed class SongScenes : IScenes
{
    private const int Splash = 1695;

    public static void Register() =>
        Samples.RegisterPage("SongPlayer", SongScene.Build, static navigator => SampleActivity.Open(navigator, "SONG", Splash));
}
