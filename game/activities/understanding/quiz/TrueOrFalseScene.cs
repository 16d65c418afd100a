using App.Activities;
using App.Startup.Scripts;
using App.UI.Kit;
using Zerin.Engine;

[assembly: Scenes<App.TrueOrFalse.Scripts.TrueOrFalseScene>]

namespace App.TrueOrFalse.Scripts;

/// <summary>The stage of the quiz show.</summary>
public sealed class TrueOrFalseScene : IScenes
{
    private const int Garden = 49333;

    public static void Register() =>
        Samples.RegisterPage("TrueOrFalse", Build, static navigator => SampleActivity.Open(navigator, "QUIZ_SHOW", Garden));

    private static IEnumerable<Node> Build()
    {
        var stage = new QuizStage();
        return StageScene.Build(stage, background => new TrueOrFalseGame { Stage = stage, Background = background });
    }
}
