using App.Activities.Books.Player;
using App.Activities.Books.Turns;
using Zerin.BookPlayer.V3.Interfaces;

namespace Zerin.BookPlayer.V3;

public sealed class ECSBookFrontCoverService(IECSBookPlayerAPIService book, IECSBookPlayerUIViewController hud) : IECSBookFrontCoverService
{
    private CoverList.Cover[] _covers = [];

    public bool Initialized { get; private set; }

    public void SystemStart(IECSTimelineState state)
    {
        _covers = CoverList.Start(book, "pageCoverFront", "0");
        Initialized = true;
    }

    public void SystemUpdate(double time, IECSTimelineState state)
    {
        foreach (var cover in _covers)
        {
            if (cover.Time.Holds(time) && cover.Entity.State() == Activation.Hidden)
            {
                cover.Entity.SetState(Activation.Current);
                cover.Content?.SetState(Activation.FrontCover);
                hud.SetPageNumber("--");
            }
        }
    }

    public void SystemEnd(IECSTimelineState state) => (_covers, Initialized) = ([], false);
}
