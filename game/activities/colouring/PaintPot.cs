using App.UI.Kit;
using Zerin.Engine;

namespace App.Activities.Colouring;

/// <summary>A colour to be chosen. The chosen one is larger and wears a white ring.</summary>
internal sealed class PaintPot : UiNode
{
    private const float RingWidth = 9;
    private const float ChosenScale = 1.1f;
    private const float LipShade = 0.22f;
    private const float ScaleSeconds = 0.16f;

    private readonly UiNode _ring = new("Ring", new Plate { Radius = Plate.Pill, Shadow = Shadow.Button });

    public PaintPot(string name, Colour colour, float diameter) : base(name)
    {
        Size = new(diameter);
        Button = new RoundButton("Pot", Icon.None, diameter) { Tone = ToneOf(colour) };
        Children.Add(_ring.Inset(-RingWidth, -RingWidth, -RingWidth, -RingWidth));
        Children.Add(Button);
        _ring.Active = false;
    }

    public RoundButton Button { get; }

    public void Show(bool isChosen)
    {
        _ring.Active = isChosen;
        this.ScaleTo(isChosen ? ChosenScale : 1, ScaleSeconds).Eased(Ease.BackOut);
    }

    public static Tone ToneOf(Colour colour) =>
        new(colour, Colour.Mix(colour, Palette.Ink, LipShade), 0.299f * colour.R + 0.587f * colour.G + 0.114f * colour.B < 0.5f ? Palette.Paper : Palette.Ink);
}
