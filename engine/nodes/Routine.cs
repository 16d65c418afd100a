using System.Collections;

namespace Zerin.Engine;

/// <summary>A sequence of steps that belongs to a component.</summary>
public sealed class Routine
{
    /// <summary>Yield this to go on after the picture was drawn. Anything else waits for the next step.</summary>
    public static readonly object EndOfFrame = new();

    private readonly Component _owner;
    private readonly IEnumerator _steps;
    private readonly NextTurn _nextTurn;
    private bool _hasMore;

    private Routine(Component owner, IEnumerator steps)
    {
        _owner = owner;
        _steps = steps;
        _nextTurn = new(this);
    }

    public bool IsRunning { get; private set; } = true;

    public void Stop()
    {
        IsRunning = false;
        _owner.Routines?.Remove(this);
    }

    internal static Routine Start(Component owner, IEnumerator steps)
    {
        var routine = new Routine(owner, steps);
        if (!owner.IsActive)
        {
            Log.Warning($"{owner.GetType().Name} is switched off, so its routine doesn't start.");
            routine.IsRunning = false;
            return routine;
        }

        (owner.Routines ??= []).Add(routine);
        routine.Go();
        return routine;
    }

    internal static void StopAll(Component owner)
    {
        while (owner.Routines is { Count: > 0 } routines)
        {
            routines[^1].Stop();
        }
    }

    private void Go()
    {
        if (!IsRunning)
        {
            return;
        }

        _hasMore = false;
        Guard.Run(static routine => routine._hasMore = routine._steps.MoveNext(), this, "a routine");
        if (!_hasMore || !IsRunning)
        {
            Stop();
        }
        else if (_steps.Current == EndOfFrame)
        {
            Game.Current.Waits.AddForPicture(_nextTurn);
        }
        else
        {
            Game.Current.Waits.Add(_nextTurn);
        }
    }

    private sealed class NextTurn(Routine routine) : Wait
    {
        public override void Finish() => routine.Go();
    }
}
