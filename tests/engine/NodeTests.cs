using System.Numerics;

namespace Zerin.Engine.Tests;

public sealed class NodeTests : IDisposable
{
    private readonly Game _game = new(new Devices { Seed = 1 });

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Instantiate_has_created_the_components_when_it_returns_and_those_of_a_hidden_copy_at_activation()
    {
        var template = new NodeTemplate("card", static () => new Node("Card", new Probe()));
        var card = template.Instantiate<Probe>();
        Assert.Equal(["create", "enable"], card.Heard);
        Assert.Equal("card(Clone)", card.Node.Name);

        template.Edit(static copy => copy.Active = false);
        var hidden = template.Instantiate<Probe>();
        _game.Step();
        Assert.Empty(hidden.Heard);
        hidden.Node.Active = true;
        Assert.Equal(["create", "enable"], hidden.Heard);

        card = new NodeTemplate("card", static () => new Node("Card", new Probe())).Instantiate<Probe>();
        card.Node.Active = false;
        _game.Step();
        Assert.Equal(["create", "enable", "disable"], card.Heard);
        card.Node.Active = true;
        _game.Step();
        Assert.Equal(["enable", "start", "update"], card.Heard[^3..]);
    }

    [Fact]
    public void An_error_ends_one_call_alone()
    {
        var (bad, good) = (new Probe { Fails = true }, new Probe());
        new Node("Both", bad, good).SetParent(null);
        _game.Step();
        _game.Step();
        Assert.Equal(2, bad.Heard.Count(static call => call == "update"));
        Assert.Equal(2, good.Heard.Count(static call => call == "update"));
    }

    [Fact]
    public void A_destroyed_child_is_counted_until_the_end_of_the_step_and_keeps_its_last_values()
    {
        var child = new Node("Child", new Probe()) { LocalPosition = new(1, 2, 3) };
        var parent = new Node("Parent") { LocalPosition = new(10, 0, 0), Scale = new(2), Children = { child } };
        parent.SetParent(null);
        child.Destroy();
        child.Destroy();
        Assert.Equal(1, parent.ChildCount);
        _game.Step();
        Assert.Equal(0, parent.ChildCount);
        Assert.False(child.IsAlive);
        Assert.Equal(["create", "enable", "start", "update", "disable", "destroy"], child.Need<Probe>().Heard);

        child.LocalPosition = default;
        child.Active = false;
        child.SiblingIndex = 0;
        child.SetParent(null);
        Assert.Equal(0, parent.ChildCount);
        Assert.Equal((new Vector3(12, 4, 3), new Vector2(2), true), (child.Position, child.WorldScale, child.Active));
    }

    [Fact]
    public void A_component_can_go_alone_and_callbacks_may_change_the_tree_they_run_in()
    {
        var first = new Node("First", new Probe { OnCreated = static probe => probe.Node.DestroyNow() });
        var second = new Node("Second", new Probe());
        // What an end still makes on or below the dying node must not live on.
        var last = new Probe();
        var late = new Probe { OnEnd = probe => probe.Node.Parent?.Add(last) };
        var third = new Node("Third", new Probe { OnEnd = probe => probe.Node.Children.Add(new Node("Late", late)) });
        var parent = new Node("Parent") { Children = { first, second, third } };
        parent.SetParent(null);
        Assert.Equal(["create", "enable"], second.Need<Probe>().Heard);

        second.Need<Probe>().Destroy();
        third.Destroy();
        _game.Step();
        Assert.Null(second.Get<Probe>());
        Assert.True(second.IsAlive);
        Assert.False(late.IsAlive || last.IsAlive);
    }

    [Fact]
    public void A_new_parent_keeps_the_place_in_the_world_on_demand()
    {
        var parent = new Node("Parent") { LocalPosition = new(5, 5, 1), Angle = 90, Scale = new(2) };
        var child = new Node("Child") { LocalPosition = new(1, 2, 3), Angle = 30 };
        parent.SetParent(null);
        child.SetParent(null);
        child.SetParent(parent);
        Assert.Equal(0, Vector3.Distance(new(1, 2, 3), child.Position), 0.0001f);
        Assert.Equal(30, child.WorldAngle, 0.0001f);
        Assert.Equal(1, child.WorldScale.X, 0.0001f);
        child.SetParent(null);
        child.SetParent(parent, keepWorld: false);
        Assert.Equal(0, Vector3.Distance(new(1, 7, 4), child.Position), 0.0001f);
        Assert.Throws<InvalidOperationException>(() => parent.SetParent(child));
    }

    [Fact]
    public void The_look_of_a_branch_can_be_copied_without_its_behaviour()
    {
        var sprite = Sprite.Draw(100, 200, static _ => { });
        var piece = new Node("Piece", new SpriteRenderer { Sprite = sprite }, new Probe())
        {
            Scale = new(2),
            Children = { new Node("Mark", new SpriteRenderer { Sprite = sprite }) { LocalPosition = new(3, 0, 0) } },
        };
        var ghost = piece.CloneLook("Foreground");
        ghost.SetParent(null);
        Assert.Equal("Ghost Piece", ghost.Name);
        Assert.Null(ghost.GetBelow<Probe>());
        Assert.Equal([new Rect(-1, -2, 2, 4), new Rect(5, -2, 2, 4)], ghost.GetAllBelow<Renderer>().Select(static look => look.Bounds));
        Assert.All(ghost.GetAllBelow<Renderer>(), static look => Assert.Equal("Foreground", look.SortingLayer));
    }

    [Fact]
    public void Ten_times_as_many_components_take_no_more_than_their_share_of_time_and_no_memory()
    {
        var few = FastestStepOf(500);
        var many = FastestStepOf(5000);
        Assert.InRange(many / few, 0, 40); // A hundred, if each had to look at all the others.
    }

    /// <summary>In milliseconds. The fastest of many says what the step itself takes, however busy the computer is.</summary>
    private double FastestStepOf(int count)
    {
        for (var i = Scene.Roots.Count; i < count; i++)
        {
            var node = new Node("Mover", new Mover()) { LocalPosition = new(i, 0, 0) };
            node.SetParent(null);
            _ = node.TurnTo(90, 1).Repeated(-1);
        }

        var fastest = double.MaxValue;
        Assert.Equal(0, Memory.TakenBy(() =>
        {
            for (var i = 0; i < 30; i++)
            {
                var start = TimeProvider.System.GetTimestamp();
                _game.Step();
                fastest = Math.Min(fastest, TimeProvider.System.GetElapsedTime(start).TotalMilliseconds);
            }
        }));
        return fastest;
    }

    private sealed class Mover : Component
    {
        protected internal override void OnUpdate() => Node.LocalPosition += new Vector3(0, 0.01f, 0);
    }

    private sealed class Probe : Component
    {
        public List<string> Heard { get; } = [];
        public bool Fails { get; init; }
        public Action<Probe>? OnCreated { get; init; }
        public Action<Probe>? OnEnd { get; init; }

        protected internal override void OnCreate()
        {
            Heard.Add("create");
            OnCreated?.Invoke(this);
        }

        protected internal override void OnEnable() => Heard.Add("enable");
        protected internal override void OnStart() => Heard.Add("start");

        protected internal override void OnUpdate()
        {
            Heard.Add("update");
            if (Fails)
            {
                throw new InvalidOperationException("A fault of this component.");
            }
        }

        protected internal override void OnDisable() => Heard.Add("disable");

        protected internal override void OnDestroy()
        {
            Heard.Add("destroy");
            OnEnd?.Invoke(this);
        }
    }
}
