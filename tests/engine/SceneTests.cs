/*
 * Checks when scenes are swapped and what outlives the swap. The constructor registers scenes A, B
 * and C, each with two probed nodes, and steps the game until A runs. Load only files a request,
 * and the next Step carries it out, while the probes log to one shared list that shows the order.
 */
namespace Zerin.Engine.Tests;

public sealed class SceneTests : IDisposable
{
    private readonly Game _game = new(new Devices { Seed = 1 });
    private readonly List<string> _heard = [];

    public SceneTests()
    {
        foreach (var name in (string[])["A", "B", "C"])
        {
            Scene.Register(name, () => [new Node(name, new Probe(name, _heard)), new Node($"{name}2", new Probe($"{name}2", _heard))]);
        }

        Scene.Load("A");
        _game.Step();
        _game.Step();
        // Drops what A logged while it was being set up, so a test sees only its own events.
        _heard.Clear();
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Of_three_requests_in_one_step_only_the_last_scene_is_built_after_the_old_one_is_gone()
    {
        Scene.Load("B");
        Scene.Load("A");
        // Scenes also go by the order of registration, counted from 0, so 2 is C.
        Scene.Load(2);
        Assert.Equal("A", Scene.Active.Name);
        _game.Step();
        Assert.Equal("C", Scene.Active.Name);
        _game.Step();
        // The old nodes end in reverse order, and both new ones are created before either starts.
        Assert.Equal(["end A2", "end A", "create C", "create C2", "start C", "start C2"], _heard);
    }

    [Fact]
    public void A_scene_can_load_itself_again_and_what_is_kept_stays()
    {
        var kept = Scene.Find("A")!;
        Scene.KeepAcrossLoads(kept);
        kept.SetParent(null); // It is a root already.
        Scene.Load("A");
        _game.Step();
        Assert.True(kept.IsAlive);
        // The load built a second A beside the kept one, yet Roots names just one.
        Assert.Equal(["A", "A2"], Scene.Roots.Select(static root => root.Name));
        Assert.Same(kept, Scene.Find("A"));
        kept.Destroy();
        _game.Step();
        Assert.NotSame(kept, Scene.Find("A"));
    }

    [Fact]
    public void A_scene_that_cannot_be_built_does_not_stop_the_game()
    {
        Scene.Register("Broken", static () => throw new InvalidOperationException("No floor."));
        Scene.Load("Broken");
        _game.Step();
        Assert.Empty(Scene.Roots);
        Scene.Load("B");
        _game.Step();
        Assert.Equal(2, Scene.Roots.Count);
        // An unknown name fails in Load itself, whereas a failing builder shows only during Step.
        Assert.Throws<ArgumentException>(static () => Scene.Load("Nowhere"));
    }

    private sealed class Probe(string name, List<string> heard) : Component
    {
        protected internal override void OnCreate() => heard.Add($"create {name}");
        protected internal override void OnStart() => heard.Add($"start {name}");
        protected internal override void OnDestroy() => heard.Add($"end {name}");
    }
}
