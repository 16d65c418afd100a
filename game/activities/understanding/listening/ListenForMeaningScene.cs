using App.Activities;
using App.Startup.Scripts;
using App.Understanding;
using Kivo.Rules;
using Zerin.Engine;

[assembly: Scenes<App.ListenForMeaning.Scripts.ListenForMeaningScene>]

namespace App.ListenForMeaning.Scripts;

/// <summary>The friends' cinema in the evening. Whoever sits beside the board has the popcorn.</summary>
public sealed class ListenForMeaningScene : IScenes
{
    public static void Register() => SampleActivity.RegisterPage("ListenForMeaning", Build, "LISTEN_FOR_MEANING");

    private static IEnumerable<Node> Build()
    {
        var stage = new MeaningStage(OwnPictures.Film);
        return StageScene.Build(stage, background => new ListenForMeaningGame { Stage = stage, Background = background });
    }
}
