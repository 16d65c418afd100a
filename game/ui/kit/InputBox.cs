using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>A box to type into. Its edge turns blue while it has the keyboard.</summary>
public sealed class InputBox : UiNode
{
    private const float BorderWidth = 7;

    public InputBox(string name, float width = 600, float height = 120) : base(name)
    {
        Size = new(width, height);
        var padding = height / 4;
        var fontSize = height * 0.5f;
        var caret = new UiNode("Caret", new Plate { Radius = Plate.Pill, Fill = Palette.Sky }) { Size = new(BorderWidth, height * 0.55f) };
        var typed = new Label { FontSize = fontSize, Font = Fonts.Title, Colour = Palette.Ink, Align = TextAlign.Left };
        var placeholder = new Label { FontSize = fontSize * 0.8f, Font = Fonts.Reading, Colour = Palette.LockLip, Align = TextAlign.Left };
        var plate = Add(new Plate { Radius = Corner.Field, Fill = Palette.Field, BorderWidth = BorderWidth });
        Field = Add(new TextField { Label = typed, PlaceholderLabel = placeholder, Caret = caret });
        Add(new FocusLine { Field = Field, Plate = plate });
        Children.Add(new UiNode("Placeholder", placeholder).Inset(padding, 0, padding, 0));
        var text = new UiNode("Typed", typed).Inset(padding, 0, padding, 0);
        text.Children.Add(caret);
        Children.Add(text);
    }

    public TextField Field { get; }

    private sealed class FocusLine : Component
    {
        public required TextField Field { get; init; }
        public required Plate Plate { get; init; }

        protected override void OnUpdate() => Plate.Border = Field.HasFocus ? Palette.Sky : Palette.Line;
    }
}
