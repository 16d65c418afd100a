using App.Activities.Books.Narration;
using App.Activities.Books.Player;
using App.Activities.Books.Turns;
using Zerin.BookPlayer.V3;
using Zerin.BookPlayer.V3.Interfaces;
using Zerin.Engine;

/// <summary>Turns the paper between two pages, and sees to it that each side shows the right page at every moment.</summary>
public sealed class ECSPageTurnService(
    IBookPlayerOrientation orientation, IECSBookModelView model, IECSBookPlayerAPIService book, IECSBookPlayerUIViewController hud, HeldPage heldPage, BookSounds sounds)
    : IECSPageTurnService
{
    private Mode? _spread;
    private Mode? _single;

    public bool Initialized { get; private set; }

    public void SystemStart(IECSTimelineState state)
    {
        if (book.DoesSystemContainType(TurnSet.Spread))
        {
            _spread = Prepare(TurnSet.Spread);
        }
        else if (book.DoesSystemContainType("bookSettings"))
        {
            TurnSet.Generate(book, TurnSet.Spread);
            TurnSet.Generate(book, TurnSet.Single);
            (_spread, _single) = (Prepare(TurnSet.Spread), Prepare(TurnSet.Single));
        }

        orientation.OnOrientationChange += LayFlat;
        Initialized = true;
    }

    public void SystemUpdate(double time, IECSTimelineState state)
    {
        var mode = orientation.GetCurrentOrientation() == DeviceOrientation.PortraitAny && _single is not null ? _single : _spread;
        if (mode is null || !(heldPage.IsHeld || state.CurrentState is TimelineState.Play or TimelineState.Rewind))
        {
            return;
        }

        var isPlaying = state.CurrentState != TimelineState.Rewind;
        foreach (var turn in mode.Turns.Middle)
        {
            Follow(mode.Turns, turn, time, isPlaying);
        }

        FollowFirst(mode.Turns, time, isPlaying);
        FollowLast(mode.Turns, time, isPlaying);
        mode.Movements.Show(time);
    }

    public void SystemEnd(IECSTimelineState state) => orientation.OnOrientationChange -= LayFlat;

    private Mode? Prepare(string kind)
    {
        if (TurnSet.Find(book, kind) is not { } turns)
        {
            Log.Error("No page turns found.");
            return null;
        }

        foreach (var turn in turns.Middle)
        {
            turn.Entity.PrepareState();
        }

        return new(turns, new(
        [
            .. turns.Middle.SelectMany(turn => new BookAnimation[]
            {
                new(model.PageAnimatedModel, "Take_001", turn.Time), new(model.PageShadowModel, "ShadowFoward", turn.Time),
            }),
        ]));
    }

    private void Follow(TurnSet turns, TurnSet.Turn turn, double time, bool isPlaying)
    {
        var leftNow = turn == turns.Second ? Activation.FrontInsideCover : Activation.Left;
        var rightThen = turn == turns.NextToLast ? Activation.BackInsideCover : Activation.Right;
        if (turn.Time.Holds(time))
        {
            turn.FromLeft?.SetState(leftNow);
            if (turn.Entity.State() != Activation.Current)
            {
                turn.Entity.SetState(Activation.Current);
                turn.ToLeft?.SetState(Activation.LeftAnimPage);
                turn.FromRight?.SetState(Activation.RightAnimPage);
                turn.ToRight?.SetState(rightThen);
                Begin();
            }
        }
        else if (turn.Entity.State() == Activation.Current)
        {
            turn.Entity.SetState(Activation.Hidden);
            turn.FromLeft?.SetState(isPlaying ? Activation.Near : leftNow);
            turn.ToLeft?.SetState(isPlaying ? Activation.Left : Activation.Near);
            turn.FromRight?.SetState(isPlaying ? Activation.Near : Activation.Right);
            turn.ToRight?.SetState(isPlaying ? rightThen : Activation.Near);
            hud.PingImageService();
        }
    }

    /// <summary>The cover opens.</summary>
    private void FollowFirst(TurnSet turns, double time, bool isPlaying)
    {
        var turn = turns.First;
        if (!IsTracked(turn))
        {
            return;
        }

        if (turn.Time.Holds(time) && turn.Entity.State() == Activation.Hidden)
        {
            turn.Entity.SetState(Activation.Current);
            turn.ToLeft?.SetState(Activation.FrontInsideCover);
            turn.FromRight?.SetState(Activation.FrontCover);
            turn.ToRight?.SetState(Activation.Right);
            Begin(BookSounds.Cover);
        }
        else if (!turn.Time.Holds(time) && turn.Entity.State() == Activation.Current)
        {
            turn.Entity.SetState(Activation.Hidden);
            turn.ToLeft?.SetState(isPlaying ? Activation.FrontInsideCover : Activation.Near);
            turn.ToRight?.SetState(isPlaying ? Activation.Right : Activation.Near);
            if (!isPlaying)
            {
                turn.FromRight?.SetState(Activation.FrontCover);
            }

            hud.PingImageService();
        }
    }

    /// <summary>The book closes.</summary>
    private void FollowLast(TurnSet turns, double time, bool isPlaying)
    {
        var turn = turns.Last;
        if (!IsTracked(turn))
        {
            return;
        }

        var isEntered = turn.Time.Holds(time) && turn.Entity.State() == Activation.Hidden;
        var isLeft = !turn.Time.Holds(time) && turn.Entity.State() == Activation.Current;
        if (!isEntered && !isLeft)
        {
            return;
        }

        turn.Entity.SetState(isEntered ? Activation.Current : Activation.Hidden);
        turn.FromLeft?.SetState(isLeft && isPlaying ? Activation.Near : Activation.Left);
        turn.ToLeft?.SetState(Activation.BackCover);
        turn.FromRight?.SetState(Activation.BackInsideCover);
        if (isEntered)
        {
            Begin(BookSounds.Cover);
        }
        else
        {
            hud.PingImageService();
        }
    }

    private static bool IsTracked(TurnSet.Turn turn) => turn.Entity.HasState() && turn.Time is { Start: not 0, End: not 0 };

    /// <summary>Its pictures are asked for now, not when it has ended: else the pages would be empty as long as they turn.</summary>
    private void Begin(string sound = BookSounds.Page)
    {
        hud.PingImageService();
        sounds.Play(sound);
    }

    private void LayFlat(object? sender, BookOrientationArgs e)
    {
        if (_spread is not null && _single is not null)
        {
            (e.Orientation == DeviceOrientation.LandscapeAny ? _single : _spread).Movements.Hide();
        }
    }

    private sealed record Mode(TurnSet Turns, BookMovements Movements);
}
