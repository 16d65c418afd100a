using System.Collections.Concurrent;

namespace Zerin.Engine;

/// <summary>Brings the rest of an awaiting method back to the frame loop, whatever thread the result came from.</summary>
internal sealed class LoopContext : SynchronizationContext
{
    // A method that only yields in a circle would otherwise hold the frame for ever.
    private const int MostRoundsAFrame = 100;

    private readonly ConcurrentQueue<(SendOrPostCallback Call, object? State)> _calls = new();
    private readonly Elsewhere _elsewhere;

    public LoopContext() => _elsewhere = new(this);

    public override void Post(SendOrPostCallback d, object? state) => _calls.Enqueue((d, state));

    public override void Send(SendOrPostCallback d, object? state) => d(state);

    public override SynchronizationContext CreateCopy() => this;

    /// <summary>
    /// Cancels without running what waited for it inside this call: flows go on when the loop comes to them.
    /// </summary>
    public void Cancel(CancellationTokenSource source) =>
        RunFromElsewhere(static cancelled => cancelled.Cancel(), source, "what heard of a cancellation");

    /// <summary>Ends a task in the same way.</summary>
    public void Complete(TaskCompletionSource source) =>
        RunFromElsewhere(static ended => ended.TrySetResult(), source, "what heard of an end");

    public void Complete<T>(TaskCompletionSource<T> source, T result) =>
        RunFromElsewhere(static ended => ended.Source.TrySetResult(ended.Result), (Source: source, Result: result), "what heard of a result");

    public void RunPosted()
    {
        for (var round = 0; round < MostRoundsAFrame && !_calls.IsEmpty; round++)
        {
            for (var count = _calls.Count; count > 0 && _calls.TryDequeue(out var next); count--)
            {
                Guard.Run(static call => call.Call(call.State), next, "a waiting task");
            }
        }
    }

    private void RunFromElsewhere<T>(Action<T> action, T argument, string what)
    {
        SetSynchronizationContext(_elsewhere);
        try
        {
            Guard.Run(action, argument, what);
        }
        finally
        {
            SetSynchronizationContext(this);
        }
    }

    // A waiting method goes on at once only where it finds its own context; from any other one it is posted back.
    private sealed class Elsewhere(LoopContext loop) : SynchronizationContext
    {
        public override void Post(SendOrPostCallback d, object? state) => loop.Post(d, state);

        public override void Send(SendOrPostCallback d, object? state) => loop.Send(d, state);

        public override SynchronizationContext CreateCopy() => this;
    }
}
