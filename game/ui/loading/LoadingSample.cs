using App.Loading;
using App.UI.Kit;
using Zerin.Engine;
using Zerin.State;

namespace App.UI.Loading;

/// <summary>The loading screen by itself.</summary>
public static class LoadingSample
{
    public static IEnumerable<Node> Build(LoadingScreenType type)
    {
        Loop.Forget(GlobalContext.Need<ILoadingScreen>().ShowFull(type));
        return [];
    }

    /// <summary>The small spinner over a screen that stays alive.</summary>
    public static IEnumerable<Node> BuildIndicator()
    {
        GlobalContext.Need<ILoadingScreen>().ShowIndicator();
        return KitScene.Build();
    }
}
