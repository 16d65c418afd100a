using System.Collections.Concurrent;

namespace Zerin.Engine;

/// <summary>Brings the rest of an awaiting method back to the frame loop, whatever thread the result came from.</summary>
internal sealed class LoopContext : SynchronizationContext
{
    // A method that only yields in a circle would otherwise hold the frame for ever.
    private const int MostRoundsAFrame = 100;

    private readonly ConcurrentQueue<(SendOrPostCallback Call, object? State)> _calls = new();

    public override void Post(SendOrPostCallback d, object? state) => _calls.Enqueue((d, state));

    public override void Send(SendOrPostCallback d, object? state) => d(state);

    public override SynchronizationContext CreateCopy() => this;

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
}
