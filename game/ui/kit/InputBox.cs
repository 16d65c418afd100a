using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>A box to type into. Its edge turns blue while it has the keyboard.</summary>
public sealed class InputBox : UiNode
{
    private const float BorderWidth = 7;
    private const float Margin = 24;

    // "Ễ" stands out above its line.
    private const float RoomForAccents = 12;

    // For the length of the message.
    private const float RoomBelow = 56;

    private readonly Plate _plate = new() { Radius = Corner.Field, Fill = Palette.Field, BorderWidth = BorderWidth };

    /// <summary>For a name or a number.</summary>
    /// <param name="fontSize">Left out, half of the height.</param>
    public InputBox(string name, float width = 600, float height = 120, float? fontSize = null) : base(name)
    {
        Size = new(width, height);
        var padding = height / 4;
        Field = Fill(fontSize ?? height * 0.5f, hasSeveralLines: false, typed => typed.Inset(padding, 0, padding, 0));
    }

    private InputBox(string name, System.Numerics.Vector2 size) : base(name)
    {
        Size = size;
        var view = new UiNode("View", new Clip()).Inset(0, Margin - RoomForAccents, 0, RoomBelow);
        Field = Fill(TypeSize.SmallestWord, hasSeveralLines: true, static typed =>
        {
            typed.Inset(Corner.Field, 0, Corner.Field, 0);
            (typed.Anchors, typed.Pivot, typed.At) = (Anchors.TopEdge, new(0.5f, 1), new(0, -RoomForAccents));
            typed.Size = typed.Size with { Y = TypeSize.SmallestWord * 1.3f };
            return typed;
        });
        foreach (var text in Children.ToArray())
        {
            text.SetParent(view, keepWorld: false);
        }

        Children.Add(view);
        Add(new LastLine { View = view, Typed = (UiNode)Field.Label.Node }); // It lies on a canvas.
    }

    public TextField Field { get; }

    /// <summary>For a message of some sentences.</summary>
    public static InputBox ForMessage(string name, System.Numerics.Vector2 size) => new(name, size);

    private TextField Fill(float fontSize, bool hasSeveralLines, Func<UiNode, UiNode> place)
    {
        var caret = new UiNode("Caret", new Plate { Radius = Plate.Pill, Fill = Palette.Sky }) { Size = new(BorderWidth, fontSize * 1.1f) };
        var typed = new Label { FontSize = fontSize, Font = Fonts.Title, Colour = Palette.Ink, Align = TextAlign.Left, FitsHeight = hasSeveralLines };
        var placeholder = new Label { FontSize = fontSize * 0.8f, Font = Fonts.Reading, Colour = Palette.LockLip, Align = TextAlign.Left };
        Add(_plate);
        var field = Add(new TextField { Label = typed, PlaceholderLabel = placeholder, Caret = caret, HasSeveralLines = hasSeveralLines });
        Add(new FocusLine { Field = field, Plate = _plate });
        Children.Add(place(new UiNode("Placeholder", placeholder)));
        var text = place(new UiNode("Typed", typed));
        text.Children.Add(caret);
        Children.Add(text);
        return field;
    }

    /// <summary>A message that is longer than its box moves up, so that the line which is being written can be seen.</summary>
    private sealed class LastLine : Component
    {
        public required UiNode View { get; init; }
        public required UiNode Typed { get; init; }

        protected override void OnUpdate() => Typed.At = new(0, MathF.Max(-RoomForAccents, Typed.BoxSize.Y - View.BoxSize.Y));
    }

    private sealed class FocusLine : Component
    {
        public required TextField Field { get; init; }
        public required Plate Plate { get; init; }

        protected override void OnUpdate() => Plate.Border = Field.HasFocus ? Palette.Sky : Palette.Line;
    }
}
