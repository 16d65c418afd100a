using App.Activities.Frame;
using App.Core.Startup;

[assembly: Scenes<App.Activities.Films.FilmScenes>]

namespace App.Activities.Films;

/// <summary>Names the scenes of both kinds of films.</summary>
public sealed class FilmScenes : IScenes
{
    public static void Register()
    {
        SampleActivity.RegisterPage(
            "AnimationActivity", static () => FilmScene.Build<LpAnimation.GetAnimationContentResponse>(static content => content.Game.Video), "ANIMATION");
        SampleActivity.RegisterPage(
            "ReadToMeActivity", static () => FilmScene.Build<LpReadToMe.GetReadToMeContentResponse>(static content => content.Game.Video), "READ_TO_ME");
    }
}
