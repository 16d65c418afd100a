/*
 * Lays one line of text on a pill, 48 in from either side, and passes Words and Key straight on to
 * it; Key can only be set.
 */
namespace App.UI.Kit;

/// <summary>A name on a white pill.</summary>
public sealed class NamePill : Zerin.Engine.UiNode
{
    private readonly Text _text = new("Name", TypeSize.PanelTitle);

    public NamePill(string name, float width = 460) : base(name, new Plate { Radius = Plate.Pill, Shadow = Shadow.Button })
    {
        Size = new(width, 112);
        Children.Add(_text.Inset(48, 0, 48, 0));
    }

    public string Words
    {
        get => _text.Words;
        set => _text.Words = value;
    }

    public string Key
    {
        set => _text.Key = value;
    }
}
