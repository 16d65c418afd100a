using App.Activities.Frame;
using App.Core.Startup;
using App.ListenForMeaning.Scripts;
using Kivo.Rules;
using Zerin.Engine;

[assembly: Scenes<App.Activities.Understanding.Listening.ListenForMeaningScene>]

namespace App.Activities.Understanding.Listening;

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
