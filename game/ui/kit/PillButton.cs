namespace App.UI.Kit;

/// <summary>A wide button with a text, for screens that adults read.</summary>
public sealed class PillButton : PressNode
{
    private const float LipHeight = 12;
    private const float SidePadding = 48;

    private readonly Text _text = new("Text", TypeSize.Button);

    public PillButton(string name, float width = 400) : base(name, LipHeight, Plate.Pill)
    {
        Size = new(width, 116);
        Tone = Tone.Go;
        Coloured(_text.Label).Wraps = false;
        Face.Children.Add(_text.Inset(SidePadding, 0, SidePadding, 0));
    }

    /// <summary>Key of its text.</summary>
    public string Key
    {
        set => _text.Key = value;
    }

    public string Words
    {
        get => _text.Words;
        set => _text.Words = value;
    }

    public Zerin.Engine.Label Label => _text.Label;
}
