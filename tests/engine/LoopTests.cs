using R3;

namespace Zerin.Engine.Tests;

public sealed class LoopTests : IDisposable
{
    private readonly Game _game = new(new Devices { Seed = 1 });
    private readonly List<string> _heard = [];

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Waits_of_one_step_resume_in_their_order_after_the_start_of_what_was_added_before()
    {
        async Task Say(string word)
        {
            await Loop.NextFrame();
            _heard.Add(word);
        }

        Place(new Probe(_heard));
        Loop.Forget(Say("first"));
        Loop.Forget(Say("second"));
        Assert.Equal(["create"], _heard);
        _game.Step();
        Assert.Equal(["create", "start", "first", "second", "update"], _heard);
    }

    [Fact]
    public void A_cancelled_wait_ends_in_the_next_step_and_not_inside_the_call()
    {
        using var stop = new CancellationTokenSource();
        var delay = Loop.Delay(5000, stop.Token);
        var condition = Loop.Until(static () => false, stop.Token);
        var shortest = Loop.Delay(1, CancellationToken.None);
        Assert.False(shortest.IsCompleted);
        _game.Step();
        Assert.True(shortest.IsCompletedSuccessfully);
        stop.Cancel();
        Assert.False(delay.IsCompleted || condition.IsCompleted);
        _game.Step();
        Assert.True(delay.IsCanceled && condition.IsCanceled);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_flow_of_a_destroyed_component_or_of_a_run_that_is_over_ends_by_itself_and_not_inside_the_call(bool isRunOver)
    {
        var never = new TaskCompletionSource();
        var node = Place(new Probe([]));
        var token = isRunOver ? Application.RunToken : node.Need<Probe>().Token;

        async Task Flow()
        {
            try
            {
                await never.Task.WaitAsync(token);
            }
            finally
            {
                _heard.Add("ended");
            }
        }

        Loop.Forget(Flow());
        if (isRunOver)
        {
            Application.BeginRun();
        }
        else
        {
            node.DestroyNow();
        }

        Assert.True(token.IsCancellationRequested);
        Assert.Empty(_heard);
        _game.Step();
        Assert.Equal(["ended"], _heard);
    }

    [Fact]
    public void The_first_of_several_ends_the_wait_as_it_ended_itself_unless_the_waiter_was_sent_away()
    {
        using var stop = new CancellationTokenSource();
        var (never, failed) = (new TaskCompletionSource().Task, Task.FromException(new InvalidOperationException("torn")));
        var calm = Loop.First([never, Loop.Seconds(0, stop.Token)], stop.Token);
        var upset = Loop.First([never, failed], stop.Token);
        _game.Step();
        _game.Step();
        Assert.True(calm.IsCompletedSuccessfully && upset.IsFaulted);

        // The one that ends in the same moment would otherwise hide it.
        var sentAway = Loop.First([never, Loop.Until(() => stop.IsCancellationRequested, CancellationToken.None)], stop.Token);
        stop.Cancel();
        _game.Step();
        _game.Step();
        Assert.True(sentAway.IsCanceled);
    }

    [Fact]
    public void A_time_out_leaves_the_task_running_and_drops_its_late_error()
    {
        var late = new TaskCompletionSource();
        var result = Loop.WithTimeout(late.Task, 0, CancellationToken.None);
        _game.Step();
        Assert.True(result.IsCompletedSuccessfully);
        late.SetException(new InvalidOperationException("late"));
        Log.Logged += entry => _heard.Add(entry.Text);
        _game.Step();
        _game.Step();
        Assert.Empty(_heard);
    }

    [Fact]
    public void Scheduled_routines_wait_for_time_and_for_each_other_and_are_paused_by_their_tag()
    {
        var scheduler = RoutineScheduler.Current;

        IEnumerator<float> First()
        {
            yield return RoutineScheduler.WaitForSeconds(0.5f);
            _heard.Add("first");
        }

        IEnumerator<float> Second(ScheduledRoutine first)
        {
            yield return scheduler.WaitUntil(() => !first.IsRunning);
            _heard.Add("second");
        }

        var first = scheduler.Start(First(), RoutineSegment.LateUpdate, "slow");
        scheduler.Start(Second(first));
        Run(0.3f);
        Assert.Equal(1, scheduler.Pause("slow"));
        Run(1);
        Assert.Empty(_heard);
        Assert.Equal(1, scheduler.Resume());
        Run(0.3f);
        Assert.Equal(["first", "second"], _heard);
        Assert.Equal(0, scheduler.Kill());
    }

    [Fact]
    public void A_routine_that_starts_another_one_does_not_wait_for_what_that_one_waits_for()
    {
        var scheduler = RoutineScheduler.Current;

        IEnumerator<float> Endless()
        {
            yield return scheduler.WaitUntil(static () => false);
        }

        IEnumerator<float> Starter()
        {
            scheduler.Start(Endless());
            yield return 0;
            _heard.Add("goes on");
        }

        scheduler.Start(Starter());
        Run(0.1f);
        Assert.Equal(["goes on"], _heard);
    }

    [Fact]
    public void Observables_count_frames_and_game_time()
    {
        using var frames = Observable.IntervalFrame(3).Subscribe(_ => _heard.Add("frame"));
        using var time = Observable.Interval(TimeSpan.FromSeconds(0.5)).Subscribe(_ => _heard.Add("time"));
        Run(1);
        Assert.Equal(20, _heard.Count(static word => word == "frame"));
        Assert.Equal(2, _heard.Count(static word => word == "time"));
    }

    [Theory]
    [InlineData(60, 1, 1)]
    [InlineData(59.94, 1, 1)]
    [InlineData(30, 2, 2)]
    [InlineData(144, 0, 1)]
    public void Frames_that_vary_by_a_millisecond_still_get_an_even_number_of_steps(double framesASecond, int least, int most)
    {
        var random = new Random(1);
        var (owed, steps, total, odd) = (0.0, 1, 0, 0);
        for (var frame = 0; frame < framesASecond * 10; frame++)
        {
            owed += (1 / framesASecond / Game.StepSeconds) + ((random.NextDouble() - 0.5) * 0.06);
            steps = Game.StepsDue(owed, steps);
            owed -= steps;
            total += steps;
            odd += steps < least || steps > most ? 1 : 0;
        }

        Assert.InRange(odd, 0, 1);
        Assert.InRange(total, 598, 602);
    }

    private void Run(float seconds)
    {
        for (var i = 0; i < MathF.Round(seconds / Game.StepSeconds); i++)
        {
            _game.Step();
        }
    }

    private static Node Place(Component component)
    {
        var node = new Node("Place", component);
        node.SetParent(null);
        return node;
    }

    private sealed class Probe(List<string> heard) : Component
    {
        protected internal override void OnCreate() => heard.Add("create");
        protected internal override void OnStart() => heard.Add("start");
        protected internal override void OnUpdate() => heard.Add("update");
    }
}
