namespace Zerin.Engine;

/// <summary>A list of components that may grow and shrink while it is being called.</summary>
internal sealed class Roll
{
    private readonly List<Component?> _members = [];
    private readonly Dictionary<Component, int> _places = [];
    private int _callers;

    public void Add(Component component)
    {
        if (_places.TryAdd(component, _members.Count))
        {
            _members.Add(component);
        }
    }

    public void Remove(Component component)
    {
        if (_places.Remove(component, out var place))
        {
            _members[place] = null;
            CloseGaps();
        }
    }

    /// <summary>Calls the members that are here now and have started; newcomers wait for the next step.</summary>
    public void Call(Action<Component> callback, string what)
    {
        _callers++;
        var count = _members.Count;
        for (var i = 0; i < count; i++)
        {
            if (_members[i] is { HasStarted: true } component)
            {
                Guard.Run(callback, component, what);
            }
        }

        _callers--;
        CloseGaps();
    }

    /// <summary>Takes all out, newcomers included, and calls each.</summary>
    public void Empty(Action<Component> callback)
    {
        if (_members.Count == 0)
        {
            return;
        }

        _callers++;
        for (var i = 0; i < _members.Count; i++)
        {
            if (_members[i] is { } component)
            {
                Remove(component);
                callback(component);
            }
        }

        _callers--;
        CloseGaps();
    }

    // Rarely, as it goes through the whole list: when more than half of it is empty.
    private void CloseGaps()
    {
        if (_callers > 0 || _members.Count <= 2 * _places.Count)
        {
            return;
        }

        _members.RemoveAll(static member => member is null);
        for (var i = 0; i < _members.Count; i++)
        {
            _places[_members[i]!] = i; // Only members that are not null are left.
        }
    }
}
