using Localization.Scripts;
using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>
/// A text in ink. Write <see cref="Key"/> for texts of the game, which then follow the language, and <see cref="Words"/>
/// for names and numbers.
/// </summary>
public sealed class Text : UiNode
{
    private LocalizerUI? _localizer;

    public Text(string name, float fontSize) : base(name)
    {
        Label = Add(new Label { FontSize = fontSize, Font = Fonts.Title, Colour = Palette.Ink, ShrinksToFit = true });
        Size = new(800, fontSize * 1.3f);
    }

    public Label Label { get; }

    public string Key
    {
        set
        {
            _localizer ??= Add(new LocalizerUI { Label = Label });
            _localizer.LocalizedString = value;
        }
    }

    public string Words
    {
        get => Label.Text;
        set => Label.Text = value;
    }

    public Colour Colour
    {
        set => Label.Colour = value;
    }

    public TextAlign Align
    {
        set => Label.Align = value;
    }

    /// <summary>For words that a child reads letter by letter, and for help to adults.</summary>
    public bool IsForReading
    {
        set => Label.Font = value ? Fonts.Reading : Fonts.Title;
    }
}
