using App.Activities;
using App.SpeakingPractice.Scripts.Engine;
using App.SpeakingPractice.Scripts.Kivo;
using App.SpeechProduction.Kivo.Scripts;
using App.SpeechProduction.Scripts.Game;
using App.Startup.Scripts;
using Zerin.Engine;

[assembly: Scenes<App.SpeechActivities.SpeakingScenes>]

namespace App.SpeechActivities;

/// <summary>Two stages on which children speak.</summary>
public sealed class SpeakingScenes : IScenes
{
    public static void Register()
    {
        SampleActivity.RegisterPage("SpeakingPractice", BuildPractice, "SPEECH_REC");
        SampleActivity.RegisterPage("SpeechProduction", BuildShow, "SPEECH_PRODUCTION");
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
