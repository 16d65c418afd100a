using App.Activities;
using App.ArtActivities.Scripts;
using App.PaintBy.Scripts;
using App.Startup.Scripts;
using App.UI.Kit;

[assembly: Scenes<App.Colouring.ColouringScenes>]

namespace App.Colouring;

/// <summary>Names the scenes in which children paint.</summary>
public sealed class ColouringScenes : IScenes
{
    private const int Flower = 31945;
    private const int ColorsInTheSea = 4738;

    public static void Register()
    {
        Samples.RegisterPage("ArtActivities", ArtScene.Build, static navigator => SampleActivity.Open(navigator, "ART", Flower));
        Samples.RegisterPage("PaintBy", PaintByScene.Build, static navigator => SampleActivity.Open(navigator, "PBN", ColorsInTheSea));
    }
}
