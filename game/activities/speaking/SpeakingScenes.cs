using App.Activities;
using App.SpeakingPractice.Scripts.Engine;
using App.SpeakingPractice.Scripts.Kivo;
using App.SpeechProduction.Kivo.Scripts;
using App.SpeechProduction.Scripts.Game;
using App.Startup.Scripts;
using App.UI.Kit;
using Zerin.Engine;

[assembly: Scenes<App.SpeechActivities.SpeakingScenes>]

namespace App.SpeechActivities;

/// <summary>Two stages on which children speak.</summary>
public sealed class SpeakingScenes : IScenes
{
    private const int WordsInTheGarden = 49188;
    private const int ShowInTheGarden = 4000;

    public static void Register()
    {
        Samples.RegisterPage("SpeakingPractice", BuildPractice, static navigator => SampleActivity.Open(navigator, "SPEECH_REC", WordsInTheGarden));
        Samples.RegisterPage("SpeechProduction", BuildShow, static navigator => SampleActivity.Open(navigator, "SPEECH_PRODUCTION", ShowInTheGarden));
    }

    private static IEnumerable<Node> BuildPractice()
    {
        var stage = new SpeakingPracticeStage();
        return StageScene.Build(stage, background => new SpeakingPracticeGame { Stage = stage, Background = background });
    }

    private static IEnumerable<Node> BuildShow()
    {
        var stage = new SpeechProductionStage();
        return StageScene.Build(stage, background => new SpeechProductionActivity { Stage = stage, Background = background });
    }
}
