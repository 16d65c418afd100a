namespace Zerin.State;

/// <summary>
/// Owns a record, changes it through its own operations and then tells its listeners. Listeners may not add or remove
/// listeners of the same model while they are told.
/// </summary>
public abstract class Model<TState> where TState : State
{
    private readonly List<Action<TState>> _actions = [];

    protected Model(TState state) => State = state;

    protected TState State { get; }

    public void AddListener(Action<TState> subscription)
    {
        ArgumentNullException.ThrowIfNull(subscription);
        _actions.Add(subscription);
    }

    /// <summary>Removes the first of equal listeners.</summary>
    public void RemoveListener(Action<TState> subscription) => _actions.Remove(subscription);

    protected void NotifyListeners() => Publish(State);

    private void Publish(TState state)
    {
        foreach (var action in _actions)
        {
            action(state);
        }
    }
}
