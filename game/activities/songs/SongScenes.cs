using App.Activities;
using App.Startup.Scripts;

[assembly: Scenes<App.SongPlayer.SongScenes>]

namespace App.SongPlayer;

/// <summary>Names the scene in which songs are sung.</summary>
public sealed class SongScenes : IScenes
{
    public static void Register() => SampleActivity.RegisterPage("SongPlayer", SongScene.Build, "SONG");
}
