using App.Activities.Frame;
using App.Core.Startup;
using App.ReadForMeaning.Scripts;
using Kivo.Rules;
using Zerin.Engine;

[assembly: Scenes<App.Activities.Understanding.Reading.ReadForMeaningScene>]

namespace App.Activities.Understanding.Reading;

/// <summary>Under the old tree, from which the board with the words hangs.</summary>
public sealed class ReadForMeaningScene : IScenes
{
    public static void Register() => SampleActivity.RegisterPage("ReadForMeaning", Build, "READ_FOR_MEANING");

    private static IEnumerable<Node> Build()
    {
        var stage = new MeaningStage(OwnPictures.OpenBook);
        return StageScene.Build(stage, background => new ReadForMeaningGame { Stage = stage, Background = background });
    }
}
