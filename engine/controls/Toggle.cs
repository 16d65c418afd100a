/*
 * Holds an on/off state and, while it is on, keeps the rest of its group off. Setting it with or
 * without events switches the others off in the same way.
 */
namespace Zerin.Engine;

/// <summary>On or off. In a group one at most is on.</summary>
public sealed class Toggle : Control, IPointerClick
{
    private bool _isOn;

    public event Action<bool>? Changed;

    public bool IsOn
    {
        get => _isOn;
        set
        {
            if (_isOn != value)
            {
                // Set before the others are told: with A on, switching B on raises A's Changed
                // with false, then B's with true.
                _isOn = value;
                SwitchOthersOff(static other => other.IsOn = false);
                Changed?.Invoke(value);
            }
        }
    }

    public ToggleGroup? Group
    {
        get;
        set
        {
            field?.Members.Remove(this);
            field = value;
            field?.Members.Add(this);
        }
    }

    public void SetSilently(bool isOn)
    {
        _isOn = isOn;
        SwitchOthersOff(static other => other.SetSilently(false));
    }

    public void OnPointerClick(PointerEvent e)
    {
        // In a group, a click on the one that is on does nothing.
        if (CanBeUsed && (!IsOn || Group is null))
        {
            IsOn = !IsOn;
        }
    }

    protected internal override void OnDestroy() => Group = null;

    private void SwitchOthersOff(Action<Toggle> switchOff)
    {
        if (!_isOn || Group is null)
        {
            return;
        }

        // A copy, since a handler of Changed may alter the group meanwhile.
        foreach (var other in Group.Members.ToArray())
        {
            if (other != this && other.IsOn)
            {
                switchOff(other);
            }
        }
    }
}
