using Zerin.Engine;
using Zerin.State;

namespace App.Loading;

/// <summary>The cover alone.</summary>
public static class LoadingSample
{
    public static IEnumerable<Node> Build(LoadingScreenType type)
    {
        Loop.Forget(GlobalContext.Need<ILoadingScreen>().ShowFull(type));
        return [];
    }
}
