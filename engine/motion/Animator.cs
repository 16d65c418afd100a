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

    /// <summary>0 holds the pose that <see cref="Play(string, float)"/> chose.</summary>
    public float Speed { get; set; } = 1;
    public string Current => (_state ?? States[0]).Name;

    /// <summary>A number for a name, the same in every run.</summary>
    public static int StateId(string name)
    {
        var hash = 2166136261;
        foreach (var letter in name)
        {
            hash = (hash ^ letter) * 16777619;
        }

        return (int)hash;
    }

    /// <summary>Does not restart the state that already plays.</summary>
    public void Play(string state)
    {
        if (_state?.Name != state)
        {
            Play(state, 0);
        }
    }

    public void Play(int stateId) => Play(Find(state => StateId(state.Name) == stateId, $"number {stateId}").Name);

    /// <summary>Starts the state at a share of its length, also when it already plays.</summary>
    public void Play(string state, float at) => Enter(Find(known => known.Name == state, $"'{state}'"), at);

    /// <summary>Fires once, as soon as the current state waits for it.</summary>
    public void SetTrigger(string trigger) => _triggers.Add(trigger);

    public void ResetTrigger(string trigger) => _triggers.Remove(trigger);

    protected internal override void OnEnable()
    {
        // One that was chosen while it was off is not lost.
        if (_state is null)
        {
            Enter(States[0], 0);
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
        if (_state is not { } state || Speed == 0)
        {
            return;
        }

        var run = _run;
        var end = state.Seconds - 0.0001f;
        _time += seconds * Speed;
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
            Play(next, 0);
        }
    }

    private void TakeTrigger()
    {
        foreach (var (trigger, next) in _state?.Triggers ?? [])
        {
            if (_triggers.Remove(trigger))
            {
                Play(next, 0);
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

    private void Enter(AnimatorState state, float at)
    {
        _run++;
        _state = state;
        _time = at * state.Seconds;
        _told = at > 0 ? _time : -1;
        state.Move?.Invoke(at);
    }

    private AnimatorState Find(Func<AnimatorState, bool> isIt, string what) =>
        States.FirstOrDefault(isIt) ?? throw new ArgumentException($"There is no animation state {what}.");
}
