using App.Activities.Books.Player;
using Zerin.BookPlayer.V3.Interfaces;
using Zerin.Engine;

namespace Zerin.BookPlayer.V3;

/// <summary>Stops at the end of each spread, so that the child can look at it.</summary>
public sealed class ECSBookPlayerReadWithPauseService(IECSBookPlayerAPIService apiService, IECSBookPlayerUIViewController uiController) : IECSBookPlayerReadWithPauseService
{
    private Spread[] _spreads = [];

    public bool Initialized { get; private set; }

    public void SystemStart(IECSTimelineState state)
    {
        _spreads = [.. apiService.EntitiesContainingType("pageSpread", "time").Select(static spread => new Spread(TimeWindow.Of(spread)))];
        Initialized = true;
    }

    public void SystemUpdate(double time, IECSTimelineState state)
    {
        if (state.CurrentState != TimelineState.Play)
        {
            return;
        }

        foreach (var spread in _spreads)
        {
            var isInside = spread.Time.Start < time && time < spread.Time.End - Time.DeltaTime;
            if (isInside == spread.IsPaused)
            {
                spread.IsPaused = !isInside;
                PausePage(!isInside, time);
            }
        }
    }

    public void SystemEnd(IECSTimelineState state) => (_spreads, Initialized) = ([], false);

    public void PausePage(bool pausePage, double time) => uiController.SetPlayPauseButtonToggle(pausePage);

    private sealed class Spread(TimeWindow time)
    {
        public TimeWindow Time => time;

        public bool IsPaused { get; set; } = true;
    }
}
