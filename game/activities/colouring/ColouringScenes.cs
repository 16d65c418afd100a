using App.Activities.Colouring.Art;
using App.Activities.Colouring.PaintBy;
using App.Activities.Frame;
using App.Core.Startup;

[assembly: Scenes<App.Activities.Colouring.ColouringScenes>]

namespace App.Activities.Colouring;

/// <summary>Names the scenes in which children paint.</summary>
public sealed class ColouringScenes : IScenes
{
    public static void Register()
    {
        SampleActivity.RegisterPage("ArtActivities", ArtScene.Build, "ART");
        SampleActivity.RegisterPage("PaintBy", PaintByScene.Build, "PBN");
    }
}
