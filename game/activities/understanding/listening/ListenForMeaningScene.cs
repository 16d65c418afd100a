using App.Activities;
using App.Audio;
using App.Startup.Scripts;
using App.UI.Kit;
using App.Understanding;
using Zerin.Engine;

[assembly: Scenes<App.ListenForMeaning.Scripts.ListenForMeaningScene>]

namespace App.ListenForMeaning.Scripts;

/// <summary>The friends' cinema in the evening. Gus has the popcorn.</summary>
public sealed class ListenForMeaningScene : IScenes
{
    private const int Garden = 3300;

    public static void Register() =>
        Samples.RegisterPage("ListenForMeaning", Build, static navigator => SampleActivity.Open(navigator, "LISTEN_FOR_MEANING", Garden));

    private static IEnumerable<Node> Build()
    {
        var stage = new MeaningStage("emoji_clapper-board", Speakers.Gus);
        return StageScene.Build(stage, background => new ListenForMeaningGame { Stage = stage, Background = background });
    }
}
