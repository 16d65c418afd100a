namespace Zerin.Engine;

/// <summary>
/// Plays the states of a table written in C#: each has a length, moves things by its share of time, and calls events
/// on the way.
/// </summary>
public sealed class Animator : Component
{
    public required IReadOnlyList<AnimatorState> States { get; init; }
    public string Current => throw new NotImplementedException();

    public static int StateId(string name) => throw new NotImplementedException();

    /// <summary>Does not restart the state that already plays.</summary>
    public void Play(string state) => throw new NotImplementedException();

    /// <summary>Starts the state at a share of its length, also when it already plays.</summary>
    public void Play(string state, float at) => throw new NotImplementedException();

    /// <summary>Fires once, as soon as the current state waits for it.</summary>
    public void SetTrigger(string trigger) => throw new NotImplementedException();

    public void ResetTrigger(string trigger) => throw new NotImplementedException();
}
