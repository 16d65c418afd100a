using Zerin.Engine;

namespace App.OptionsMenu.Scripts;

/// <summary>One tab of the options and the panel that it shows.</summary>
public sealed class TabController : Component
{
    private Action<TabController>? _setActiveTabAction;

    /// <summary>On while the panel is shown.</summary>
    public required Toggle Button { get; init; }

    public required Node Panel { get; init; }

    public void Initialize(Action<TabController> setActiveTabAction)
    {
        _setActiveTabAction = setActiveTabAction;
        Button.Changed += isOn =>
        {
            if (isOn)
            {
                HandleButtonPress();
            }
        };
    }

    public void SetTabActive(bool isActive) => Panel.Active = isActive;

    public void HandleButtonPress() => _setActiveTabAction?.Invoke(this);
}
