/*
 * Checks that Background.Run works on another thread while the code awaiting it goes on in the
 * game's loop. The tests step the game themselves, since neither a continuation nor a cancellation
 * arrives without a step.
 */
namespace Zerin.Engine.Tests;

public sealed class BackgroundTests
{
    [Fact]
    public void Work_runs_beside_the_loop_and_ends_on_it()
    {
        using var game = new Game(new Devices());
        var loopThread = Environment.CurrentManagedThreadId;
        var (workThread, endThread) = (0, 0);
        Loop.Forget(Flow());
        // Even if the work is done by now, the flow cannot go on before a step.
        Assert.Equal(0, endThread);
        StepUntil(game, () => endThread != 0);
        Assert.Equal(loopThread, endThread);
        Assert.NotEqual(loopThread, workThread);

        async Task Flow()
        {
            workThread = await Background.Run(() => Environment.CurrentManagedThreadId, CancellationToken.None);
            endThread = Environment.CurrentManagedThreadId;
        }
    }

    [Fact]
    public void Errors_travel_and_a_cancelled_wait_does_not_hang_on_stubborn_work()
    {
        using var game = new Game(new Devices());
        using var cancel = new CancellationTokenSource();
        var failed = Background.Run<int>(() => throw new InvalidDataException(), CancellationToken.None);
        // This task never ends and ignores the token, so only giving up the wait can finish it.
        var stubborn = Background.Run(_ => new TaskCompletionSource<int>().Task, cancel.Token);
        StepUntil(game, () => failed.IsFaulted);
        Assert.IsType<InvalidDataException>(failed.Exception!.InnerException);

        cancel.Cancel();
        Assert.False(stubborn.IsCompleted);
        game.Step();
        Assert.True(stubborn.IsCanceled);
    }

    private static void StepUntil(Game game, Func<bool> condition)
    {
        // Up to 5000 tries with a short pause give the other thread time, and work that hangs
        // fails the test.
        for (var i = 0; i < 5000 && !condition(); i++)
        {
            game.Step();
            Thread.Sleep(1);
        }

        Assert.True(condition());
    }
}
