using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;

namespace App.UI.Kit;

/// <summary>Opens a page by itself, for <c>--scene NAME</c>: starts the game as usual and goes there from the path.</summary>
internal sealed class SampleVisit : Component
{
    /// <summary>Opened by itself, it starts the game, too.</summary>
    private const string Path = "LearningPath_Japan";

    public required Action<Navigator> Go { get; init; }

    protected override void OnStart()
    {
        Scene.KeepAcrossLoads(Node);
        Scene.Load(Path);
        Loop.Forget(GoFromPath(Token));
    }

    private async Task GoFromPath(CancellationToken ct)
    {
        await Loop.Until(static () => Scene.Active.Name == Path && GlobalContext.Context.Find<Navigator>() is not null, ct);
        Go(GlobalContext.Need<Navigator>());
        Node.Destroy();
    }
}
