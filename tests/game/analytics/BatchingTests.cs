using Tevra.Runtime;
using Tevra.Runtime.Event;
using Tevra.Runtime.Networking;
using Tevra.Runtime.Store;
using Zerin.Engine;

namespace Kivo.Tests.Analytics;

public sealed class BatchingTests : IDisposable
{
    private readonly GameDriver _game = new();
    private readonly RememberingDispatcher _dispatcher = new();

    public void Dispose() => _game.Dispose();

    /// <summary>The frame at which events came in, how many, and the frames that send.</summary>
    [Theory]
    [InlineData(0.25f, 1, 1, "13")]
    [InlineData(0.25f, 6, 10, "9")]
    [InlineData(0.25f, 6, 9, "13")]
    [InlineData(0.25f, 14, 1, "25")]
    [InlineData(0.1f, 1, 1, "41")]
    [InlineData(0.1f, 12, 15, "21")]
    [InlineData(5, 1, 1, "2")]
    [InlineData(5, 2, 0, "")]
    public void Events_leave_together_when_enough_have_come_or_waited(float frameSeconds, int frameOfEvents, int count, string sends)
    {
        var store = new InMemoryStoreDriver();
        var coordinator = new DispatchCoordinator { Dispatcher = _dispatcher, Store = store };
        var frames = new List<int>();
        for (var frame = 1; frame <= 60; frame++)
        {
            for (var i = 0; i < count && frame == frameOfEvents; i++)
            {
                store.Put(i);
            }

            var sent = _dispatcher.Batches.Count;
            coordinator.Step(frameSeconds);
            frames.AddRange(Enumerable.Repeat(frame, _dispatcher.Batches.Count - sent));
        }

        Assert.Equal(sends, string.Join(" ", frames));
        Assert.Equal(count, _dispatcher.Batches.Sum(static batch => batch.Count));
    }

    [Fact]
    public void An_event_belongs_to_whoever_played_when_it_happened()
    {
        using var tracker = new AnalyticsTracker(eventDispatcher: _dispatcher);
        Assert.Throws<TrackerNotStartedException>(() => tracker.LogEvent("too.early", null));
        tracker.Start();
        tracker.TrackingMode = TrackingMode.Batched;
        tracker.SetUserId("mia");
        tracker.LogEvent("first", null);
        tracker.SetUserId("tom");
        tracker.LogEvent("second", null);

        tracker.Stop();

        var batch = Assert.Single(_dispatcher.Batches);
        Assert.Equal(["first mia", "second tom"], batch.Cast<StandardEvent>().Select(static e => $"{e.Type} {e.EventUser["profile_uuid"]}"));
        Assert.Throws<TrackerNotStartedException>(() => tracker.LogEvent("too.late", null));
    }

    private sealed class RememberingDispatcher : IEventDispatcher
    {
        public List<IReadOnlyList<object>> Batches { get; } = [];

        public void Send(object data, Action? onSuccess = null, Action? onFailure = null) =>
            Batches.Add(data as IReadOnlyList<object> ?? [data]);
    }
}
