namespace Zerin.State;

/// <summary>The record that a <see cref="Model{TState}"/> owns and changes in place.</summary>
public abstract class State
{
    protected State() { }
}
