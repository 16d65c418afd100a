namespace Zerin.Engine;

/// <summary>Toggles of which one at most is on.</summary>
public sealed class ToggleGroup : Component
{
    /// <summary>Lets a tap switch off the one that is on.</summary>
    public bool CanBeEmpty { get; set; }
    public Toggle? Chosen => Members.Find(static toggle => toggle.IsOn);

    internal List<Toggle> Members { get; } = [];
}
