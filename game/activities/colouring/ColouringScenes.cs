using App.Activities;
using App.ArtActivities.Scripts;
using App.PaintBy.Scripts;
using App.Startup.Scripts;

[assembly: Scenes<App.Colouring.ColouringScenes>]

namespace App.Colouring;

/// <summary>Names the scenes in which children paint.</summary>
public sealed class ColouringScenes : IScenes
{
    public static void Register()
    {
        SampleActivity.RegisterPage("ArtActivities", ArtScene.Build, "ART");
        SampleActivity.RegisterPage("PaintBy", PaintByScene.Build, "PBN");
    }
}
