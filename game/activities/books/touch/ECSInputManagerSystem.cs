/*
 * Turns taps, swipes, dragged pages and outside calls into jumps of the book's clock, and finishes
 * each turn in later updates. A gesture leaves its plan in _forward or _rewind: Target is the time
 * the clock must pass, Jump is where it is set after that. SystemUpdate checks the clock against
 * the plan, and looks up the page again only when it neither rewinds nor waits for a forward turn,
 * so _starts stays put meanwhile. SystemStart has to come first, as it subscribes to the gestures
 * and lists the pages; SystemEnd takes the subscriptions back.
 */
using App.Activities.Books.Player;
using App.Activities.Books.Turns;
using Zerin.BookPlayer.V3.Interfaces;
using Zerin.Engine;
using Location = Zerin.BookPlayer.V3.Interfaces.Location;

namespace Zerin.BookPlayer.V3;

/// <summary>
/// Turns pages for the child. Turning on plays the turn from the end of the page; turning back lets the clock run backwards over
/// the last turn.
/// </summary>
public sealed class ECSInputManagerSystem(
    IECSBookPlayerAPIService apiService,
    IECSBookPlayerUIViewController uiController,
    IECSInputManager inputManager,
    IBookPlayerOrientation orientation,
    IBookPlayerState bookState,
    IBookWrapper bookWrapper,
    HeldPage heldPage) : IECSInputManagerSystem
{
    /// <summary>
    /// Seconds into a page at which the clock is set to skip its turn: 10.66 for a page that starts
    /// at 10.
    /// </summary>
    private const float AfterTurn = 0.66f;
    /// <summary>
    /// Keep it equal to AfterTurn: that one sets where a turn back begins to rewind, this one where
    /// it lands.
    /// </summary>
    private const double JumpAfterTurn = 0.66;
    /// <summary>
    /// A saved time must exceed this to count as history: 0.99 starts afresh, 1.0 is resumed.
    /// </summary>
    private const double LeastHistory = 0.99;

    /// <summary>
    /// Front covers, then pages by start, then back covers. TakePage and TurnBackOrLeave rely on
    /// this order when they compare with the first and last entries.
    /// </summary>
    private TimeWindow[] _pages = [];
    /// <summary>
    /// Starts of the pages around the clock, all zero until FindPage has found one.
    /// </summary>
    private (double Previous, double Current, double Next) _starts;
    private bool _systemContainsPageTurn;
    private bool _systemContainsSinglePageTurns;
    /// <summary>
    /// Due when the clock falls below Target, whereas _forward is due when it rises above.
    /// </summary>
    private (double Target, double Jump)? _rewind;
    private (double Target, double Jump)? _forward;
    private bool _returningToActionPage;
    /// <summary>
    /// Keeps the book from opening itself twice; leaving for the front cover clears it.
    /// </summary>
    private bool _iCanReadItBookOpened;
    private bool _hasPreviousReadHistory;
    private bool _sessionRestored;
    /// <summary>
    /// Recorded only in updates without a turn, to notice when scrubbing ends in a pause.
    /// </summary>
    private TimelineState _lastState;

    public bool Initialized { get; private set; }

    public void SystemStart(IECSTimelineState state)
    {
        _systemContainsPageTurn = apiService.DoesSystemContainType("bookSettings");
        _systemContainsSinglePageTurns = apiService.DoesSystemContainType(TurnSet.Single);
        inputManager.TapEvent += OnTap;
        inputManager.StartDrag += TakePage;
        inputManager.Drag += MovePage;
        inputManager.EndDrag += OnSwipe;
        orientation.OnOrientationChange += ListPages;
        // Fills the list for the present orientation, without waiting for a change of it.
        ListPages(this, new(orientation.GetCurrentOrientation()));
        Initialized = true;
    }

    public void SystemUpdate(double time, IECSTimelineState state)
    {
        if (!_sessionRestored)
        {
            RestoreSession(time);
            if (!_sessionRestored)
            {
                return;
            }
        }

        // While a page is held, no turn is finished and _starts keeps the values that LetPageFall
        // needs.
        if (heldPage.IsHeld)
        {
            return;
        }

        if (state.CurrentState == TimelineState.Rewind)
        {
            FinishRewind(time);
        }
        else if (_forward is { } forward)
        {
            FinishForward(forward, time, state.CurrentState);
        }
        else
        {
            // A button may have been pressed while the page turned back.
            _rewind = null;
            FindPage(time);
            // In this mode, a scrub that ends in a pause is moved to just after the turn of the
            // page it stopped on. FindPage must have run before, as it supplies that page's start.
            if (uiController.ICanReadItMode && _lastState == TimelineState.Scrub && state.CurrentState == TimelineState.Pause)
            {
                uiController.JumpToTime(time, _starts.Current + AfterTurn);
            }

            _lastState = state.CurrentState;
        }

        if (uiController.ICanReadItMode && !_hasPreviousReadHistory && !_iCanReadItBookOpened && uiController.TimelineInitialized())
        {
            _iCanReadItBookOpened = true;
            TurnOn(time);
        }
    }

    public void SystemEnd(IECSTimelineState state)
    {
        inputManager.TapEvent -= OnTap;
        inputManager.StartDrag -= TakePage;
        inputManager.Drag -= MovePage;
        inputManager.EndDrag -= OnSwipe;
        orientation.OnOrientationChange -= ListPages;
        Initialized = false;
    }

    public void GoBackOnePage(bool canReturnToActionPage)
    {
        // The HUD is refreshed only if the book stays open; on leaving, TurnBackOrLeave has
        // already reset the UI.
        if (!TurnBackOrLeave())
        {
            uiController.RefreshHudUp();
        }
    }

    public void GoForwardOnePage()
    {
        // No page follows the back cover, so going on from it leads to the end screen and not to a
        // turn.
        if (bookState.IsInBackCoverMode())
        {
            uiController.GoToEndActivityScreen();
            return;
        }

        bookState.SetToBookPlayerMode();
        TurnOn(_starts.Current);
        uiController.RefreshHudUp();
    }

    private void OnTap(TapSystemInfo tap)
    {
        // Small children tap the cover twice; the second tap isn't for the book that opens. One that had to wait may come while
        // a finger holds a page.
        if (!uiController.IsReady || heldPage.IsHeld)
        {
            return;
        }

        switch (tap.Location)
        {
            case Location.Left:
                TurnBackOrLeave();
                break;
            case Location.Right:
                bookState.SetToBookPlayerMode();
                TurnOn(_starts.Current);
                break;
            default:
                uiController.TogglePeekabooHUD();
                break;
        }

        uiController.RefreshHudUp();
    }

    /// <summary>Only paper follows the finger. The cover opens and closes when the swipe has ended.</summary>
    private void TakePage(DragSystemInfo drag)
    {
        // With starts 0, 4, 10 and 16, the covers being 0 and 16, page 4 can be dragged on (10 is
        // below 16) but not back, and page 10 can be dragged back but not on. Next must exceed
        // Current because on the last entry FindPage leaves Next as it was.
        var (turnsOn, isPaper) = drag.Direction == Direction.Right
            ? (true, _starts.Next > _starts.Current && _starts.Next < _pages[^1].Start)
            : (false, _pages.Length > 2 && _starts.Current > _pages[1].Start);
        // A pending turn rules out a new hold, since LetPageFall would overwrite its plan.
        if (_systemContainsPageTurn && isPaper && drag.Direction != Direction.Tap && _rewind is null && _forward is null && uiController.TimelineInitialized())
        {
            heldPage.Take(turnsOn ? _starts.Next : _starts.Current, turnsOn);
        }
    }

    private void MovePage(DragSystemInfo drag)
    {
        if (heldPage.IsHeld)
        {
            heldPage.Move(drag.Share);
        }
    }

    /// <summary>It falls to one of the two sides. On the old one, the book is read on where it was.</summary>
    private void LetPageFall(DragSystemInfo drag)
    {
        heldPage.Release();
        var falls = drag.IsValidSwipe;
        var turnsOn = drag.Direction == Direction.Right;
        // The clock runs forwards in two cases: a page turned on that falls over, and a page
        // turned back that drops to its old side. In the other two it rewinds.
        if (turnsOn == falls)
        {
            // A newly turned page is read from the end of its turn; one that fell back resumes at
            // ReadUntil.
            var landed = (turnsOn ? _starts.Next : _starts.Current) + TurnSet.TurnSeconds;
            (_forward, uiController.IsForwardScrolling) = ((landed, turnsOn ? landed : heldPage.ReadUntil), true);
            uiController.PlayTimeline();
        }
        else
        {
            var target = turnsOn ? _starts.Next : _starts.Current;
            (_returningToActionPage, _rewind) = (false, (target, turnsOn ? heldPage.ReadUntil : _starts.Previous + JumpAfterTurn));
            uiController.RewindTime(target, _rewind.Value.Jump);
        }
    }

    private void OnSwipe(DragSystemInfo drag)
    {
        // A held page is let go before the checks below, so that a swipe too weak to be valid
        // still releases it.
        if (heldPage.IsHeld)
        {
            LetPageFall(drag);
            return;
        }

        if (!drag.IsValidSwipe || !uiController.IsReady)
        {
            return;
        }

        if (drag.Direction == Direction.Left)
        {
            GoBackOnePage(true);
        }
        else if (drag.Direction == Direction.Right)
        {
            GoForwardOnePage();
        }
    }

    /// <returns>True when the child is back before the closed book.</returns>
    private bool TurnBackOrLeave()
    {
        // While the voice of this page is on its way, no page turns, and the menu would stand beside an open book.
        if (!uiController.TimelineInitialized())
        {
            return false;
        }

        // With starts 0, 4 and 10, going back from 4 leaves the book, as the previous start is
        // that of the first entry; going back from 10 only turns a page.
        var leaves = bookState.IsInFrontCoverMode() || (_pages.Length > 0 && _starts.Previous <= _pages[0].Start);
        TurnBack(leaves);
        if (leaves)
        {
            uiController.ResetBookPlayerUIConfig();
            bookState.SetToFrontCoverMode();
            _iCanReadItBookOpened = false;
        }

        return leaves;
    }

    /// <summary>
    /// Jumps to the start of the next page and lets the turn play; FinishForward ends it. If the
    /// jump is refused, no turn is pending and nothing is reported.
    /// </summary>
    private void TurnOn(double time)
    {
        if (!_systemContainsPageTurn)
        {
            return;
        }

        // A little earlier or later, so that exactly one page holds the moment.
        var isUpright = orientation.GetCurrentOrientation() == DeviceOrientation.PortraitAny;
        // For a next page at 10 this gives 9.9 upright, 10.1 otherwise if the book has single page
        // turns, and 10 if it has none.
        var start = _starts.Next + (isUpright && _starts.Next > 0 ? -0.1 : !isUpright && _systemContainsSinglePageTurns ? 0.1 : 0);
        if (!uiController.JumpToTime(time, start))
        {
            return;
        }

        _forward = (start + TurnSet.TurnSeconds, start + TurnSet.TurnSeconds);
        uiController.IsForwardScrolling = true;
        // Reported before the turn has played, with the time at which it will be over.
        Report(start + TurnSet.TurnSeconds);
    }

    private void TurnBack(bool returningToActionPage)
    {
        if (!_systemContainsPageTurn)
        {
            return;
        }

        var (current, previous) = (_starts.Current, _starts.Previous);
        // With pages at 4 and 10, the clock is set to 10.66, runs back until it is below 10 and is
        // then set to 4.66. Only the turn is seen backwards, not the reading of the page before.
        if (!uiController.JumpToTime(current, current + AfterTurn))
        {
            return;
        }

        (_returningToActionPage, _rewind, _forward) = (returningToActionPage, (current, previous + JumpAfterTurn), null);
        uiController.RewindTime(current, previous + JumpAfterTurn);
        Report(previous + JumpAfterTurn);
    }

    private void FinishForward((double Target, double Jump) forward, double time, TimelineState state)
    {
        if (time <= forward.Target)
        {
            // The target is reached only by a running clock, so one that stands is started again.
            if (state != TimelineState.Play)
            {
                uiController.PlayTimeline();
            }

            return;
        }

        (_forward, uiController.IsForwardScrolling) = (null, false);
        if (!uiController.JumpToTime(time, forward.Jump, bypassICanReadIt: uiController.ICanReadItMode))
        {
            // The clock waits for a voice. It is tried again as soon as that has come.
            (_forward, uiController.IsForwardScrolling) = (forward, true);
        }
    }

    private void FinishRewind(double time)
    {
        // Without a plan there is nowhere to land, and at or above Target the page is still
        // turning.
        if (_rewind is not { } rewind || time >= rewind.Target)
        {
            return;
        }

        // Exactly one of the three flags passed below is true: bypassICanReadIt when the child
        // reads alone, isReturningToActionPage when the book is left, bypassReadWithPause in the
        // remaining case.
        var (readsAlone, leaves) = (uiController.ICanReadItMode, _returningToActionPage && !uiController.ICanReadItMode);
        _rewind = null;
        if (!uiController.JumpToTime(time, rewind.Jump, bypassReadWithPause: !readsAlone && !leaves, bypassICanReadIt: readsAlone, isReturningToActionPage: leaves))
        {
            // Else the clock would run backwards without end.
            _rewind = rewind;
        }
    }

    private void FindPage(double time)
    {
        // Where windows overlap, the later page wins. If none holds the time, _starts is kept, and
        // at either end of the list the missing neighbour keeps its former value.
        var index = Array.FindLastIndex(_pages, page => page.Holds(time));
        if (index >= 0)
        {
            _starts = (
                index > 0 ? _pages[index - 1].Start : _starts.Previous,
                _pages[index].Start,
                index < _pages.Length - 1 ? _pages[index + 1].Start : _starts.Next);
        }
    }

    private void RestoreSession(double time)
    {
        var previousTime = bookWrapper.PreviousTime;
        _hasPreviousReadHistory = previousTime > LeastHistory;
        if (!_hasPreviousReadHistory)
        {
            _sessionRestored = true;
        }
        else if (uiController.TimelineInitialized() && (uiController.ICanReadItMode || uiController.ReadWithPause || uiController.ReadToMe))
        {
            // Set before the jump, so that the saved place is asked for once. Until the timeline
            // and a reading mode are there, each update comes back here.
            _sessionRestored = true;
            uiController.JumpToTime(
                time, previousTime, bypassReadWithPause: uiController.ReadWithPause, bypassICanReadIt: uiController.ICanReadItMode, pingImageService: true);
        }
    }

    private void Report(double time) => bookWrapper.UpdateActivitySession?.Invoke(new SessionValues(time, uiController.NameOfCurrentMode()));

    private void ListPages(object? sender, BookOrientationArgs e)
    {
        // The earlier list stays in use, as neither kind of page can be chosen.
        if (e.Orientation == DeviceOrientation.Any)
        {
            Log.Error("We are in an unknown orientation!");
            return;
        }

        var kind = e.Orientation == DeviceOrientation.PortraitAny ? "pageSingle" : "pageSpread";
        _pages =
        [
            .. apiService.EntitiesContainingType("pageCoverFront", "time").Select(TimeWindow.Of),
            .. apiService.EntitiesContainingType(kind, "time").Select(TimeWindow.Of).OrderBy(static page => page.Start),
            .. apiService.EntitiesContainingType("pageCoverBack", "time").Select(TimeWindow.Of),
        ];
    }
}
