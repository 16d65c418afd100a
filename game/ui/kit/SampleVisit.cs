using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;

namespace App.UI.Kit;

/// <summary>Opens a page by itself, for <c>--scene NAME</c>: starts the game as usual and goes there from the path.</summary>
internal static class SampleVisit
{
    /// <summary>Opened by itself, it starts the game, too.</summary>
    private const string Path = "LearningPath_Japan";

    /// <summary>An empty scene that leads on to the path at once.</summary>
    public static IEnumerable<Node> Build(Action<Navigator> go)
    {
        Scene.Load(Path);
        Loop.Forget(GoFromPath(go, Application.RunToken));
        return [];
    }

    private static async Task GoFromPath(Action<Navigator> go, CancellationToken ct)
    {
        await Loop.Until(static () => Scene.Active.Name == Path && GlobalContext.Context.Find<Navigator>() is not null, ct);
        go(GlobalContext.Need<Navigator>());
    }
}
