namespace Zerin.Engine;

/// <summary>A list of components that may grow and shrink while it is being called.</summary>
internal sealed class Roll
{
    private readonly List<Component?> _members = [];
    private readonly Dictionary<Component, int> _places = [];
    private bool _isCalling;
    private int _gaps;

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
            _gaps++;
        }
    }

    public Component? TakeFirst()
    {
        for (var i = 0; i < _members.Count; i++)
        {
            if (_members[i] is { } component)
            {
                Remove(component);
                return component;
            }
        }

        _members.Clear();
        _gaps = 0;
        return null;
    }

    /// <summary>Calls the members that are here now and have started; newcomers wait for the next step.</summary>
    public void Call(Action<Component> callback, string what)
    {
        _isCalling = true;
        var count = _members.Count;
        for (var i = 0; i < count; i++)
        {
            if (_members[i] is { HasStarted: true } component)
            {
                Guard.Run(callback, component, what);
            }
        }

        _isCalling = false;
        CloseGaps();
    }

    private void CloseGaps()
    {
        if (_gaps == 0 || _isCalling)
        {
            return;
        }

        _members.RemoveAll(static member => member is null);
        _gaps = 0;
        for (var i = 0; i < _members.Count; i++)
        {
            _places[_members[i]!] = i; // Only members that are not null are left.
        }
    }
}
