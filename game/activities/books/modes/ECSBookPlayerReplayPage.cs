using App.Activities.Books.Player;
using Zerin.BookPlayer.V3.Interfaces;

namespace Zerin.BookPlayer.V3;

/// <summary>Reads the open pages once more; right at their beginning, those before.</summary>
public sealed class ECSBookPlayerReplayPage(
    IECSBookPlayerAPIService apiService, IECSBookPlayerUIViewController uiController, IECSInputManagerSystem inputManager) : IECSBookPlayerReplayPage
{
    private const float JumpBackAPageThreshold = 2;
    private const double PageTurnDuration = 0.65;

    private TimeWindow[] _spreads = [];
    private double _time;

    public bool Initialized => true;

    public void SystemStart(IECSTimelineState state)
    {
        _spreads = [.. apiService.EntitiesContainingType("pageSpread", "time").Select(TimeWindow.Of).OrderBy(static spread => spread.Start)];
        uiController.AddOnReplayListener(OnReplay);
    }

    public void SystemUpdate(double time, IECSTimelineState state) => _time = time;

    public void SystemEnd(IECSTimelineState state)
    {
        uiController.RemoveOnReplayListener(OnReplay);
        _spreads = [];
    }

    public void OnReplay() => ReplayFromTime(_time);

    public void ReplayFromTime(double time)
    {
        var index = Array.FindIndex(_spreads, spread => spread.Start < time && time < spread.End);
        if (index < 0)
        {
            uiController.JumpToTime(time, 0);
        }
        else if (index > 0 && time < (float)_spreads[index].Start + JumpBackAPageThreshold)
        {
            inputManager.GoBackOnePage(false);
        }
        else
        {
            uiController.JumpToTime(time, _spreads[index].Start + PageTurnDuration);
        }
    }
}
