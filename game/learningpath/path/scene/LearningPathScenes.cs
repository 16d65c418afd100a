using App.LearningPath.Worlds;
using App.OnboardingVideoPlayer.Scripts;
using App.Startup.Scripts;
using App.UI.Kit;
using Zerin.Engine;
using Zerin.State;
using Environment = App.LearningPath.Scripts.Utilities.Environment;

[assembly: Scenes<App.LearningPath.Scripts.LearningPathScenes>]

namespace App.LearningPath.Scripts;

/// <summary>Names the scenes of the learning path.</summary>
public sealed class LearningPathScenes : IScenes
{
    public static void Register()
    {
        Assets.Register(PathScene.ParallaxAddress, new ParallaxRatioAsset(Scenery.Layers));
        Assets.Register(OnboardingVideoTemplate.Address, new NodeTemplate("OnboardingVideo", static () => OnboardingVideoTemplate.Build()));
        Samples.RegisterPage(UnitBridge.SceneName, static () => [new Node("Bridge", new UnitBridge())]);
        Samples.RegisterPage(LearningPathFtue.SceneName, static () =>
            [new Node("First film", new LearningPathFtue { VideoTemplate = new("OnboardingVideo", static () => OnboardingVideoTemplate.Build()) })]);
        foreach (var environment in Enum.GetValues<Environment>())
        {
            Scene.Register($"LearningPath_{environment}", () => Build(environment));
        }
    }

    private static IEnumerable<Node> Build(Environment environment)
    {
        if (GlobalContext.Context.Find<LearningPathModel>() is not { } unit)
        {
            return [new Node("Sample", new SampleWorld { Environment = environment })];
        }

        // A path just as long as the unit: no child walks past empty places.
        var hasNextWorld = unit.Portals.Values.Any(static portal => portal.Node is { DoesExist: true });
        var firstLesson = unit.Activities.Count > 1 ? unit.Activities.Values.First().Count + unit.Prizes.Values.First().Count : 0;
        return new PathScene(environment, unit.GetTotalNodes(), firstLesson, hasNextWorld).Build();
    }
}
