using System.Numerics;

namespace Zerin.Engine.Tests;

public sealed class TweenTests : IDisposable
{
    private readonly Game _game = new(new Devices { Seed = 1 });
    private readonly Node _node = new("Ball");

    public TweenTests() => _node.SetParent(null);

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(200, 0.2f)]
    [InlineData(260, 0.26f)]
    [InlineData(1, 0.001f)]
    public void A_delay_as_long_as_a_tween_ends_after_its_last_step(int milliseconds, float seconds)
    {
        var ends = new List<float>();

        async Task Flow()
        {
            // The second round starts in the middle of a step, the first one between two.
            for (var i = 1; i <= 2; i++)
            {
                _ = _node.MoveLocalXTo(i, seconds);
                await Loop.Delay(milliseconds, CancellationToken.None);
                ends.Add(_node.LocalPosition.X);
            }
        }

        Loop.Forget(Flow());
        Run(1);
        Assert.Equal([1, 2], ends);
    }

    [Fact]
    public void A_tween_started_in_a_late_update_still_ends_before_its_delay()
    {
        var atEnd = 0f;
        _node.Add(new OnLateStep(() =>
        {
            _ = _node.MoveLocalXTo(1, 0.2f);
            Loop.Forget(Look());
        }));

        async Task Look()
        {
            await Loop.Delay(200, CancellationToken.None);
            atEnd = _node.LocalPosition.X;
        }

        Run(1);
        Assert.Equal(1, atEnd);
    }

    [Fact]
    public void A_second_tween_of_one_property_takes_over_from_the_current_value()
    {
        var completed = new List<string>();
        var first = _node.ScaleTo(3, 0.5f).Eased(Ease.Linear).OnComplete(() => completed.Add("first"));
        Run(0.25f);
        var before = _node.Scale.X;
        var second = _node.ScaleTo(1, 0.5f).OnComplete(() => completed.Add("second"));
        _game.Step();
        Assert.False(first.IsRunning);
        Assert.True(first.Ended.IsCompletedSuccessfully);
        Assert.InRange(_node.Scale.X, 1.5f, before);
        Run(0.5f);
        Assert.Equal(["second"], completed);
        Assert.False(second.IsRunning);
        Assert.Equal(Vector2.One, _node.Scale);
    }

    [Fact]
    public void What_is_replaced_in_its_last_step_does_not_complete()
    {
        var isCompleted = false;
        _node.ScaleTo(3, 3 * Game.StepSeconds).OnComplete(() => isCompleted = true);
        _game.Step();
        _node.ScaleTo(1, 1);
        _game.Step();
        Assert.False(isCompleted);
    }

    [Fact]
    public void Repeats_run_from_the_start_or_back_and_forth()
    {
        var there = new Node();
        _node.MoveLocalXTo(1, 0.5f).Eased(Ease.Linear).Repeated(2);
        there.MoveLocalXTo(1, 0.5f).Eased(Ease.Linear).Repeated(2, backAndForth: true);
        Run(0.6f);
        Assert.Equal(0.2f, _node.LocalPosition.X, 0.05f);
        Assert.Equal(0.8f, there.LocalPosition.X, 0.05f);
        Run(0.5f);
        Assert.Equal(1, _node.LocalPosition.X);
        Assert.Equal(0, there.LocalPosition.X);
    }

    [Fact]
    public void A_tween_ends_silently_with_its_target_and_runs_on_while_that_is_hidden()
    {
        var isCompleted = false;
        var gone = new Node();
        var tween = gone.MoveLocalXTo(1, 0.5f).OnComplete(() => isCompleted = true);
        _node.Active = false;
        _node.MoveLocalXTo(1, 0.5f);
        gone.DestroyNow();
        Run(1);
        Assert.False(tween.IsRunning);
        Assert.False(isCompleted);
        Assert.Equal(1, _node.LocalPosition.X);
    }

    [Fact]
    public void A_sequence_joins_waits_calls_and_repeats()
    {
        var calls = new List<float>();
        var sequence = new Sequence()
            .Append(_node.MoveLocalXTo(1, 0.2f))
            .Join(_node.TurnTo(90, 0.1f))
            .Wait(0.1f)
            .Call(() => calls.Add(_node.LocalPosition.X))
            .Append(_node.MoveLocalXTo(3, 0.2f));
        sequence.Repeated(2);
        Assert.Equal(0.5f, sequence.Seconds, 0.001f);
        Run(0.25f);
        Assert.Equal((1, 90), (_node.LocalPosition.X, _node.Angle));
        Run(0.15f);
        Assert.InRange(_node.LocalPosition.X, 1.1f, 2.9f);
        Run(0.15f);
        Assert.InRange(_node.LocalPosition.X, 0.1f, 0.9f);
        Run(1);
        Assert.Equal([1, 1], calls);
        Assert.Equal(3, _node.LocalPosition.X);
        Assert.False(sequence.IsRunning);
    }

    [Fact]
    public void A_sequence_goes_on_without_the_value_that_was_taken_over()
    {
        var isCalled = false;
        new Sequence().Append(_node.ScaleTo(5, 0.5f)).Join(_node.TurnTo(90, 0.5f)).Call(() => isCalled = true);
        Run(0.1f);
        _node.ScaleTo(2, 0.1f);
        Run(0.6f);
        Assert.Equal((new Vector2(2), 90, true), (_node.Scale, _node.Angle, isCalled));
    }

    [Fact]
    public void Stopping_what_moves_one_node_leaves_the_calls_of_other_sequences_alone()
    {
        var calls = new List<string>();
        new Sequence().Wait(0.1f).Call(() => calls.Add("only a call"));
        new Sequence().Append(_node.ScaleTo(3, 0.2f)).Call(() => calls.Add("after a lost movement"));
        _game.Step();
        _node.ScaleTo(1, 0.1f);
        _game.Step();
        Tween.Kill(new Node());
        Run(0.5f);
        Assert.Equal(["only a call", "after a lost movement"], calls);
    }

    [Theory]
    [InlineData(1, 0)]
    [InlineData(0, 1)]
    public void Trembling_along_one_axis_has_its_whole_strength(float x, float y)
    {
        for (var i = 0; i < 10; i++)
        {
            _node.Shake(1, new(x, y), randomness: 0);
            Run(0.08f);
            Assert.InRange(_node.LocalPosition.Length(), 0.9f, 1);
        }
    }

    [Fact]
    public void Trembling_ends_exactly_where_it_began_also_when_stopped()
    {
        _node.LocalPosition = new(0.3f, 0.7f, 2);
        _node.Shake(0.5f, new(1, 1));
        Run(0.2f);
        Assert.NotEqual(new(0.3f, 0.7f, 2), _node.LocalPosition);
        Run(0.4f);
        Assert.Equal(new(0.3f, 0.7f, 2), _node.LocalPosition);
        var endless = _node.Shake(0.5f, new(1, 1), fadeOut: false).Repeated(-1);
        Run(1.2f);
        endless.Kill();
        Assert.Equal(new(0.3f, 0.7f, 2), _node.LocalPosition);
    }

    [Fact]
    public void Every_ease_begins_at_0_and_ends_at_1()
    {
        foreach (var ease in Enum.GetValues<Ease>())
        {
            Assert.Equal(0, ease.Curve(0), 0.001f);
            Assert.Equal(1, ease.Curve(1));
            // No jump on the way.
            for (var t = 0f; t < 0.99f; t += 0.01f)
            {
                Assert.InRange(MathF.Abs(ease.Curve(t + 0.01f) - ease.Curve(t)), 0, 0.08f);
            }
        }
    }

    private void Run(float seconds)
    {
        for (var i = 0; i < MathF.Round(seconds / Game.StepSeconds); i++)
        {
            _game.Step();
        }
    }

    private sealed class OnLateStep(Action action) : Component
    {
        private bool _isDone;

        protected internal override void OnLateUpdate()
        {
            if (!_isDone)
            {
                _isDone = true;
                action();
            }
        }
    }
}
