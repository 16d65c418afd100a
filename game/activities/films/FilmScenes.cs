using App.Activities;
using App.Startup.Scripts;
using App.UI.Kit;

[assembly: Scenes<App.Films.FilmScenes>]

namespace App.Films;

/// <summary>Names the scenes of both kinds of films.</summary>
public sealed class FilmScenes : IScenes
{
    private const int NewWordsOfTheGarden = 3000;
    private const int FirstBookAsFilm = 3700;

    public static void Register()
    {
        Samples.RegisterPage(
            "AnimationActivity",
            static () => FilmScene.Build<LpAnimation.GetAnimationContentResponse>(static content => content.Game.Video),
            static navigator => SampleActivity.Open(navigator, "ANIMATION", NewWordsOfTheGarden));
        Samples.RegisterPage(
            "ReadToMeActivity",
            static () => FilmScene.Build<LpReadToMe.GetReadToMeContentResponse>(static content => content.Game.Video),
            static navigator => SampleActivity.Open(navigator, "READ_TO_ME", FirstBookAsFilm));
    }
}
