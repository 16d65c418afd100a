namespace Zerin.Engine;

/// <summary>
/// Plays the states of a table written in C#: each has a length, moves things by its share of time, and calls events
/// on the way. Begins with the first state each time it is switched on.
/// </summary>
public sealed class Animator : Component, IAnimated
{
    private readonly HashSet<string> _triggers = [];
    private AnimatorState? _state;
    private float _time;
    private float _told;
    private int _run;

    public required IReadOnlyList<AnimatorState> States { get; init; }

    public string Current => (_state ?? States[0]).Name;

    /// <summary>Does not restart the state that already plays.</summary>
    public void Play(string state)
    {
        if (_state?.Name != state)
        {
            Enter(state);
        }
    }

    /// <summary>Fires once, as soon as the current state waits for it.</summary>
    public void SetTrigger(string trigger) => _triggers.Add(trigger);

    protected internal override void OnEnable()
    {
        // One that was chosen while it was off is not lost.
        if (_state is null)
        {
            Enter(States[0].Name);
        }

        Game.Current.Animations.Add(this);
    }

    protected internal override void OnDisable()
    {
        Game.Current.Animations.Remove(this);
        _triggers.Clear();
        _state = null;
    }

    void IAnimated.Step(float seconds)
    {
        TakeTrigger();
        if (_state is not { } state)
        {
            return;
        }

        var run = _run;
        var end = state.Seconds - 0.0001f;
        _time += seconds;
        while (state is { Loops: true, Seconds: > 0 } && _time >= end)
        {
            Tell(state, float.PositiveInfinity);
            if (run != _run)
            {
                return;
            }

            (_time, _told) = (_time - state.Seconds, -1);
        }

        var isOver = _time >= end;
        _time = isOver ? state.Seconds : _time;
        state.Move?.Invoke(isOver ? 1 : _time / state.Seconds);
        Tell(state, isOver ? float.PositiveInfinity : _time);
        if (isOver && run == _run && state.Next is { } next)
        {
            Enter(next);
        }
    }

    private void TakeTrigger()
    {
        foreach (var (trigger, next) in _state?.Triggers ?? [])
        {
            if (_triggers.Remove(trigger))
            {
                Enter(next);
                return;
            }
        }
    }

    private void Tell(AnimatorState state, float until)
    {
        var (run, after) = (_run, _told);
        _told = until;
        for (var i = 0; i < state.Events.Count && run == _run; i++)
        {
            var (share, call) = state.Events[i];
            if (share * state.Seconds > after && share * state.Seconds <= until)
            {
                Guard.Run(static called => called(), call, "an event of an animation");
            }
        }
    }

    private void Enter(string name)
    {
        var state = States.FirstOrDefault(known => known.Name == name) ??
            throw new ArgumentException($"There is no animation state '{name}'.");
        (_state, _time, _told) = (state, 0, -1);
        _run++;
        state.Move?.Invoke(0);
    }
}
