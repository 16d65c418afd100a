namespace Zerin.Engine;

/// <summary>One line of text that the player types.</summary>
public sealed class TextField : Control
{
    public event Action<string>? Changed;

    /// <summary>Raised on Enter and when the keyboard goes elsewhere.</summary>
    public event Action<string>? Ended;

    public required Label Label { get; init; }
    public string Value { get; set; } = "";
    public string Placeholder { get; set; } = "";
    public int MaxLength { get; set; } = int.MaxValue;
    public bool DigitsOnly { get; set; }
    public bool HasFocus => throw new NotImplementedException();

    public void SetSilently(string value) => throw new NotImplementedException();

    public void TakeFocus() => throw new NotImplementedException();

    public void DropFocus() => throw new NotImplementedException();

    private void Tell()
    {
        Changed?.Invoke(Value);
        Ended?.Invoke(Value);
    }
}
