using System.Collections;

namespace Zerin.Engine;

/// <summary>A sequence of steps that belongs to a component.</summary>
public sealed class Routine
{
    /// <summary>Yield this to go on after the picture was drawn. Anything else waits for the next step.</summary>
    public static readonly object EndOfFrame = new();

    private readonly Component _owner;
    private readonly IEnumerator _steps;

    private Routine(Component owner, IEnumerator steps)
    {
        _owner = owner;
        _steps = steps;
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
        (owner.Routines ??= []).Add(routine);
        Loop.Forget(routine.Run());
        return routine;
    }

    internal static void StopAll(Component owner)
    {
        foreach (var routine in owner.Routines?.ToArray() ?? [])
        {
            routine.Stop();
        }
    }

    private async Task Run()
    {
        try
        {
            while (IsRunning && _steps.MoveNext())
            {
                await (_steps.Current == EndOfFrame ? Loop.EndOfFrame() : Loop.NextFrame());
            }
        }
        finally
        {
            Stop();
        }
    }
}
