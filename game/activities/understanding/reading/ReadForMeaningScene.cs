using App.Activities;
using App.Audio;
using App.Startup.Scripts;
using App.UI.Kit;
using App.Understanding;
using Zerin.Engine;

[assembly: Scenes<App.ReadForMeaning.Scripts.ReadForMeaningScene>]

namespace App.ReadForMeaning.Scripts;

/// <summary>Under the old tree, from which the board with the words hangs.</summary>
public sealed class ReadForMeaningScene : IScenes
{
    private const int Fruit = 3600;

    public static void Register() =>
        Samples.RegisterPage("ReadForMeaning", Build, static navigator => SampleActivity.Open(navigator, "READ_FOR_MEANING", Fruit));

    private static IEnumerable<Node> Build()
    {
        var stage = new MeaningStage("emoji_open-book", Speakers.Kivo);
        return StageScene.Build(stage, background => new ReadForMeaningGame { Stage = stage, Background = background });
    }
}
