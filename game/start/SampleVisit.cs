using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;
using Environment = App.LearningPath.Scripts.Utilities.Environment;

namespace App.LearningPath.Scripts;

/// <summary>Opens a page by itself, for <c>--scene NAME</c>: starts the game as usual and goes there from the path.</summary>
internal sealed class SampleVisit : Component
{
    public required Action<Navigator> Go { get; init; }

    protected override void OnStart()
    {
        Scene.KeepAcrossLoads(Node);
        SampleWorld.Open(Environment.Japan);
        Loop.Forget(GoFromPath(Token));
    }

    private async Task GoFromPath(CancellationToken ct)
    {
        await Loop.Until(static () => Scene.Active.Name == "LearningPath_Japan", ct);
        Go(GlobalContext.Need<Navigator>());
        Node.Destroy();
    }
}
