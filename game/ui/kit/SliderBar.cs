using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>A value between two ends. The whole height answers the finger, not only the thin bar.</summary>
public sealed class SliderBar : UiNode
{
    private const float BarHeight = 28;
    private const float HandleSize = 84;

    private readonly Plate _done = new() { Radius = Plate.Pill, Fill = Palette.Go };

    public SliderBar(string name, float width = 600) : base(name)
    {
        Size = new(width, 104);

        var done = new UiNode("Done", _done) { Anchors = Anchors.Fill };
        var handle = new UiNode("Handle", new Plate
        {
            Radius = Plate.Pill,
            LipHeight = 8,
            Shadow = Shadow.Button,
            BorderWidth = 3,
        })
        {
            Size = new(HandleSize),
        };
        Slider = Add(new Slider { Handle = handle, FilledPart = done });
        Children.Add(new UiNode("Bar", new Plate { Radius = Plate.Pill, Fill = Palette.Line })
        {
            Anchors = new(new(0, 0.5f), new(1, 0.5f)),
            Size = new(-HandleSize, BarHeight),
            Children = { new UiNode("Way", new Clip { Radius = BarHeight / 2 }) { Anchors = Anchors.Fill, Children = { done } }, handle },
        });
    }

    public Slider Slider { get; }

    /// <summary>Raised for every change, also by the program.</summary>
    public event Action<float>? Changed
    {
        add => Slider.Changed += value;
        remove => Slider.Changed -= value;
    }

    /// <summary>Of the part up to the handle. It stays usable in the colours of disabled things.</summary>
    public Tone Tone
    {
        set => _done.Fill = value.Face;
    }

    public float Value
    {
        get => Slider.Value;
        set => Slider.Value = value;
    }
}
