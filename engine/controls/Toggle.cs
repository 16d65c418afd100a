namespace Zerin.Engine;

/// <summary>On or off. In a group one at most is on.</summary>
public sealed class Toggle : Control
{
    public event Action<bool>? Changed;

    public bool IsOn { get; set; }
    public ToggleGroup? Group { get; set; }

    public void SetSilently(bool isOn) => throw new NotImplementedException();

    private void Tell() => Changed?.Invoke(IsOn);
}
