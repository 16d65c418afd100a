using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>On or off.</summary>
public sealed class Switch : UiNode
{
    private const float KnobSize = 76;
    private const float Gap = 10;

    private readonly Plate _ground = new() { Radius = Plate.Pill };
    private readonly IconDrawing _check = new() { Icon = Icon.Check, Colour = Palette.Go };
    private readonly UiNode _knob;

    public Switch(string name, bool isOn = false) : base(name)
    {
        Size = new(168, KnobSize + (2 * Gap));
        Toggle = Add(new Toggle());
        Toggle.SetSilently(isOn);
        Add(_ground);
        _knob = new UiNode("Knob", new Plate { Radius = Plate.Pill, Shadow = Shadow.Card })
        {
            Size = new(KnobSize),
            Children = { new UiNode("Check", _check) { Size = new(KnobSize * 0.6f) } },
        };
        Children.Add(_knob);
        _knob.At = new(PlaceOfKnob, 0);
        ShowState();
        Toggle.Changed += _ => Move();
    }

    public Toggle Toggle { get; }

    private float PlaceOfKnob => (Toggle.IsOn ? 1 : -1) * ((Size.X - KnobSize) / 2 - Gap);

    private void Move()
    {
        UiSounds.Play(UiSounds.Press);
        _knob.SlideXTo(PlaceOfKnob, 0.16f).Eased(Ease.BackOut, 1.1f);
        ShowState();
    }

    private void ShowState()
    {
        _ground.Fill = Toggle.IsOn ? Palette.Go : Palette.Lock;
        _check.Node.Active = Toggle.IsOn;
    }
}
