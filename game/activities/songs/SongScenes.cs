using App.Activities.Frame;
using App.Core.Startup;

[assembly: Scenes<App.Activities.Songs.SongScenes>]

namespace App.Activities.Songs;

/// <summary>Names the scene in which songs are sung.</summary>
public sealed class SongScenes : IScenes
{
    public static void Register() => SampleActivity.RegisterPage("SongPlayer", SongScene.Build, "SONG");
}
