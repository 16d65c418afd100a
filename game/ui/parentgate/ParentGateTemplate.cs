/*
 * Builds the node tree of the multiplication gate, with its popup hidden until a question is
 * presented. The parts that change or are listened to are made first, as locals, because each goes
 * both into the tree and into MultiplicationParentGate, which must hold the same instances. That
 * component sits on the outer node, with the popup as its child, so callers find IParentGate on
 * the node that Build returns.
 */
using App.ParentGate;
using App.UI.Kit;
using Zerin.Engine;

namespace App.UI.ParentGate;

/// <summary>The look of the question.</summary>
public static class ParentGateTemplate
{
    private const float SumHeight = 144;
    private const float AnswerSize = 92;
    private const float Width = 900;
    private const float Padding = 56;
    private const float KeyHeight = 104;
    private const float KeyLineHeight = 118;

    /// <summary>
    /// The eraser makes the last line the longer one, so Build hands over the length of that line
    /// and not of the first.
    /// </summary>
    private static readonly string[] Digits = ["12345", $"67890{TypingKeys.Eraser}"];

    public static Node Build()
    {
        var (first, second) = (Number("First"), Number("Second"));
        var answer = new InputBox("Answer", 260, SumHeight, AnswerSize);
        answer.Field.DigitsOnly = true;
        // The largest product is 9 × 9 = 81, so a right answer fits with one digit to spare.
        answer.Field.MaxLength = 3;
        // Has to follow the answer, whose field it is given. The width is 900 - 2 × 56 = 788. The
        // sum ends at 234 + 144 = 378 below the top, so keys at 402 leave a gap of 24.
        var keys = new TypingKeys("Digits", Width - (2 * Padding), Digits, Digits[^1].Length, KeyHeight, KeyLineHeight, answer.Field) { Anchors = Anchors.Top, At = new(0, -402) };
        var help = new Text("Help", TypeSize.Help) { Key = "gate_help", IsForReading = true, Colour = Palette.SoftInk, Anchors = Anchors.Top, At = new(0, -168) };
        var ok = new PillButton("OK") { Key = "gate_ok", Anchors = Anchors.Bottom, At = new(0, 36), Sound = "" };
        var popup = new Popup("Gate", new(Width, 836))
        {
            Active = false,
            CloseButton = new RoundButton("Close", Icon.Close, RoundButton.CloseSize) { Sound = "" },
            Sign = new Badge("Lock", Icon.Lock, Tone.Brand, 168),
            Panel =
            {
                Fill = Palette.Cream,
                Children =
                {
                    new Text("Title", TypeSize.PanelTitle) { Key = "gate_title", Anchors = Anchors.Top, At = new(0, -88) },
                    help,
                    new UiNode("Sum", new Row { Spacing = 22, FitsWidth = true })
                    {
                        Anchors = Anchors.Top,
                        At = new(0, -234),
                        Size = new(0, SumHeight),
                        Children = { first, Number("Times", "×"), second, Number("Is", "="), answer },
                    },
                    keys,
                    ok,
                },
            },
        };
        return new Node("ParentGate", new MultiplicationParentGate
        {
            Popup = popup,
            FirstNumText = first.Label,
            SecondNumText = second.Label,
            Help = help,
            Answer = answer.Field,
            Keys = keys,
            Submit = ok.Button,
        })
        {
            Children = { popup },
        };
    }

    private static Text Number(string name, string words = "")
    {
        // The width of 0 is only a start: the label fits its width to the words, and keeps its
        // type size instead of shrinking.
        var text = new Text(name, TypeSize.Sum) { Words = words, Size = new(0, SumHeight) };
        (text.Label.FitsWidth, text.Label.ShrinksToFit) = (true, false);
        return text;
    }
}
