using App.Activities.Frame;
using App.Activities.Speaking.Practice;
using App.Activities.Speaking.Production;
using App.Core.Startup;
using App.SpeakingPractice.Scripts.Kivo;
using App.SpeechProduction.Kivo.Scripts;
using Zerin.Engine;

[assembly: Scenes<App.Activities.Speaking.SpeakingScenes>]

namespace App.Activities.Speaking;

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
