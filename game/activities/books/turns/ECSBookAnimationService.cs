/*
 * Lays out at the start which model of the book is seen when, and on each update shows what fits
 * the clock. SystemStart builds one plan for spreads and one for single pages from the times of
 * covers and turns; SystemUpdate picks by orientation and leaves posing and hiding to
 * BookMovements. Without a front cover there is no plan, and nothing is shown.
 */
using App.Activities.Books.Player;
using App.Activities.Books.Turns;
using Zerin.BookPlayer.V3.Interfaces;
using Zerin.ECS.V1;
using Zerin.Engine;

namespace Zerin.BookPlayer.V3;

/// <summary>Shows the book closed, opening, open, closing and closed again, as the clock says.</summary>
public sealed class ECSBookAnimationService(IECSBookPlayerAPIService book, IECSBookModelView model, IBookPlayerOrientation orientation) : IECSBookAnimationService
{
    // The book lies closed a little longer than its back cover lasts.
    private const double SecondsAfterEnd = 1;

    /// <summary>
    /// Also serves upright screens when there is no plan for single pages.
    /// </summary>
    private BookMovements? _spread;
    private BookMovements? _single;

    public bool Initialized => true;

    public void SystemStart(IECSTimelineState state)
    {
        if (!book.DoesSystemContainType("pageCoverFront"))
        {
            return;
        }

        var fronts = TimesOf("pageCoverFront");
        var backs = TimesOf("pageCoverBack");
        var (spread, single) = (FindTurns(TurnSet.Spread, "spread"), FindTurns(TurnSet.Single, "portrait"));
        if (spread is null && single is not null)
        {
            Log.Warning("System contains only single page turns, this behaviour not accounted for.");
        }

        // Built before _spread, which falls back on it when the book has no spread turns.
        _single = single is null ? null : Describe(single, fronts, backs, leftFrom: 0);
        // On spreads the still left page appears only when the second turn has ended; with single
        // pages it is there from time 0.
        _spread = spread is not null ? Describe(spread, fronts, backs, spread.Second.Time.End) : _single ?? DescribeWithoutTurns(fronts, backs);
    }

    public void SystemUpdate(double time, IECSTimelineState state)
    {
        var now = orientation.GetCurrentOrientation() == DeviceOrientation.PortraitAny ? _single ?? _spread : _spread;
        // While scrubbing, each clip stands at its end and doesn't follow the clock.
        now?.Show(time, rests: state.CurrentState == TimelineState.Scrub);
    }

    public void SystemEnd(IECSTimelineState state) { }

    private TimeWindow[] TimesOf(string cover) => [.. book.EntitiesContainingType(cover, "time").Select(TimeWindow.Of)];

    private TurnSet? FindTurns(string kind, string name)
    {
        if (!book.DoesSystemContainType(kind))
        {
            return null;
        }

        if (TurnSet.Find(book, kind) is not { } turns)
        {
            Log.Error($"First and last {name} page turns unable to calculate.");
            return null;
        }

        // These two turns get the cover's clips in Describe, as they open and close the book.
        foreach (var turn in (Entity[])[turns.First.Entity, turns.Last.Entity])
        {
            turn.PrepareState();
        }

        return turns;
    }

    /// <summary>
    /// If the first turn lasts from 4 to 5, the last from 16 to 17 and the back cover until 20, the
    /// cover opens from 4 to 5, lies open until 16, closes until 17 and stays closed until 21.
    /// </summary>
    private BookMovements Describe(TurnSet turns, TimeWindow[] fronts, TimeWindow[] backs, double leftFrom) => new(
    [
        .. fronts.Select(front => new BookAnimation(model.CoverModel_initial, "CoverInitial", front)),
        new(model.CoverModel_open, "CoverFront", turns.First.Time),
        new(model.CoverModel_close, "CoverBack", turns.Last.Time),
        new(model.PageStaticRightModel, null, new(turns.First.Time.Start, turns.NextToLast.Time.Start)),
        new(model.CoverModel_default, null, new(turns.First.Time.End, turns.Last.Time.Start)),
        new(model.PageStaticLeftModel, null, new(leftFrom, turns.Last.Time.End)),
        .. backs.Select(back => new BookAnimation(model.CoverModel_closed, "BookFinishClose", new(turns.Last.Time.End, back.End + SecondsAfterEnd))),
    ]);

    /// <summary>
    /// Here the covers alone give the times. With a front cover that ends at 4 and a back cover
    /// from 16 to 18, the open book is seen from 4 to 16, the left page until 18 and the closed
    /// book from 16 to 19.
    /// </summary>
    private BookMovements DescribeWithoutTurns(TimeWindow[] fronts, TimeWindow[] backs)
    {
        var opened = fronts.LastOrDefault().End;
        return new(
        [
            .. fronts.Select(front => new BookAnimation(model.CoverModel_initial, "CoverInitial", front)),
            .. backs.Select(back => new BookAnimation(model.CoverModel_closed, "BookFinishClose", back with { End = back.End + SecondsAfterEnd })),
            new(model.PageStaticRightModel, null, new(opened, backs.LastOrDefault().Start)),
            new(model.CoverModel_default, null, new(opened, backs.LastOrDefault().Start)),
            new(model.PageStaticLeftModel, null, new(opened, backs.LastOrDefault().End)),
        ]);
    }
}
