using App.LearningPath.Scripts;
using Zerin.Engine;
using Zerin.State;

namespace Kivo.Tests.Play;

/// <summary>Sits beside a child and remembers the most that was ever on its screen: every star, ticket and chest.</summary>
internal sealed class Witness : Component
{
    private Seen _most = new(0, 0, 0, 0, 0);

    public Seen Most => _most;

    /// <summary>Looks on for as long as the game runs.</summary>
    public static Witness Call()
    {
        var node = new Node("Witness", new Witness());
        node.SetParent(null);
        Scene.KeepAcrossLoads(node);
        return node.Need<Witness>();
    }

    protected override void OnUpdate()
    {
        _most = _most with { Tickets = Math.Max(_most.Tickets, Seen.TicketsNow ?? 0) };
        if (GlobalContext.Context.Find<LearningPathModel>() is { Activities.Count: > 0 })
        {
            _most = _most.With(Seen.Now());
        }
    }
}
