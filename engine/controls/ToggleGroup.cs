namespace Zerin.Engine;

public sealed class ToggleGroup : Component
{
    /// <summary>Lets a tap switch off the one that is on.</summary>
    public bool CanBeEmpty { get; set; }
    public Toggle? Chosen => throw new NotImplementedException();
}
