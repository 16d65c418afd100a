/*
 * Shows the back cover when the clock reaches it, and switches the book's mode and centring on the
 * way in and out. SystemStart collects the covers, and SystemUpdate compares the time of each with
 * the clock.
 */
using App.Activities.Books.Player;
using App.Activities.Books.Turns;
using Zerin.BookPlayer.V3.Interfaces;

namespace Zerin.BookPlayer.V3;

public sealed class ECSBookBackCoverService(IECSBookPlayerAPIService book, IBookPlayerState stage, IECSBookModelController model) : IECSBookBackCoverService
{
    private CoverList.Cover[] _covers = [];

    public bool Initialized { get; private set; }

    public void SystemStart(IECSTimelineState state)
    {
        _covers = CoverList.Start(book, "pageCoverBack", "200");
        Initialized = true;
    }

    public void SystemUpdate(double time, IECSTimelineState state)
    {
        foreach (var cover in _covers)
        {
            if (cover.Time.Holds(time))
            {
                // Only a hidden cover is activated, so later updates leave its state alone.
                if (cover.Entity.State() == Activation.Hidden)
                {
                    cover.Entity.SetState(Activation.Current);
                    cover.Content?.SetState(Activation.BackCover);
                }

                // Asking for the mode first limits the switch and the centring to the moment of
                // change.
                if (!stage.IsInBackCoverMode())
                {
                    stage.SetToBackCoverMode();
                    model.CenterOnLeftPage();
                }
            }
            else if (stage.IsInBackCoverMode())
            {
                stage.SetToBookPlayerMode();
                model.CenterOnRightPage();
            }
        }
    }

    /// <summary>
    /// With the list emptied, further updates do nothing until the next start.
    /// </summary>
    public void SystemEnd(IECSTimelineState state) => (_covers, Initialized) = ([], false);
}
