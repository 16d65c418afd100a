namespace Zerin.Engine;

/// <summary>One choice of a list that opens on a press. Each entry is a copy of a template that shows its text.</summary>
public sealed class DropDown : Control
{
    public event Action<int>? Changed;

    public IReadOnlyList<string> Options { get; set; } = [];
    public int Value { get; set; }

    /// <summary>Shows the chosen text.</summary>
    public Label? Caption { get; set; }

    /// <summary>Makes the open list. Its entries are buttons, in the order of the options.</summary>
    public Func<IReadOnlyList<string>, UiNode>? BuildList { get; set; }

    public void SetSilently(int value) => throw new NotImplementedException();

    private void Tell() => Changed?.Invoke(Value);
}
