using App.Activities.Frame;
using App.Core.Startup;
using App.TrueOrFalse.Scripts;
using Zerin.Engine;

[assembly: Scenes<App.Activities.Understanding.Quiz.TrueOrFalseScene>]

namespace App.Activities.Understanding.Quiz;

/// <summary>The stage of the quiz show.</summary>
public sealed class TrueOrFalseScene : IScenes
{
    public static void Register() => SampleActivity.RegisterPage("TrueOrFalse", Build, "QUIZ_SHOW");

    private static IEnumerable<Node> Build()
    {
        var stage = new QuizStage();
        return StageScene.Build(stage, background => new TrueOrFalseGame { Stage = stage, Background = background });
    }
}
