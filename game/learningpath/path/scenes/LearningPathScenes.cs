using App.Account;
using App.Core.Startup;
using App.LearningPath.Path.Worlds;
using App.LearningPath.Scripts;
using App.Loading;
using App.OnboardingVideoPlayer.Scripts;
using App.UI.Kit;
using App.Utilities;
using Kivo.Analytics;
using Kivo.Api;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;
using Environment = App.LearningPath.Scripts.Utilities.Environment;

[assembly: Scenes<App.LearningPath.Path.Scenes.LearningPathScenes>]

namespace App.LearningPath.Path.Scenes;

/// <summary>Names the scenes of the learning path.</summary>
public sealed class LearningPathScenes : IScenes
{
    public static void Register()
    {
        Assets.Register(PathScene.ParallaxAddress, new ParallaxRatioAsset(Scenery.Layers));
        Assets.Register(OnboardingVideoTemplate.Address, new NodeTemplate("OnboardingVideo", static () => OnboardingVideoTemplate.Build()));
        Samples.RegisterPage(UnitBridge.SceneName, BuildBridge);
        Samples.RegisterPage(LearningPathFtue.SceneName, BuildFirstFilm);
        foreach (var environment in Enum.GetValues<Environment>())
        {
            Scene.Register($"LearningPath_{environment}", () => Build(environment));
        }
    }

    private static IEnumerable<Node> BuildBridge()
    {
        var services = GlobalContext.Context;
        var account = services.Need<AccountModel>();
        yield return new Node("Bridge", new UnitBridge
        {
            Api = new(services.Need<IApi>(), account),
            Family = account.ProfileModel,
            Navigator = services.Need<Navigator>(),
            AnalyticService = services.Need<AnalyticService>(),
            Unit = services.Find<LearningPathModel>(),
        });
    }

    private static IEnumerable<Node> BuildFirstFilm()
    {
        var services = GlobalContext.Context;
        var account = services.Need<AccountModel>();
        yield return new Node("First film", new LearningPathFtue
        {
            Api = new(services.Need<IApi>(), account),
            Addresses = services.Need<ApiUrl>(),
            Account = account,
            Navigator = services.Need<Navigator>(),
            LoadingScreen = services.Need<ILoadingScreen>(),
            VideoTemplate = new("OnboardingVideo", static () => OnboardingVideoTemplate.Build()),
        });
    }

    private static IEnumerable<Node> Build(Environment environment)
    {
        var services = GlobalContext.Context;
        if (services.Find<LearningPathModel>() is not { } unit)
        {
            return [new Node("Sample", new SampleWorld { Environment = environment })];
        }

        return new PathScene(environment, unit, services).Build();
    }
}
