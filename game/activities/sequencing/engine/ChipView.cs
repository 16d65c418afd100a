using System.Globalization;
using App.Activities.Sequencing.Engine;
using App.UI.Kit;
using Zerin.Engine;

namespace App.SequencingBites.Scripts.Engine;

/// <summary>The look of a tile: a biscuit with a sound, letters or a word on it.</summary>
public sealed class ChipView : Component
{
    private const int DragOrderLayer = 60;
    private const int PlacedOrderLayer = 30;
    private const float LetterSize = 92;
    private const float WordSize = 64;
    private const float SidePadding = 46;
    private const float NumberSize = 62;

    private readonly TileLook _look;
    private readonly float _textSize;
    private readonly SpriteRenderer _body;
    private readonly SpriteRenderer _border;
    private readonly SpriteRenderer _face;
    private readonly SpriteRenderer _soundIcon;
    private readonly SpriteRenderer _mixedIcon;
    private readonly SpriteRenderer _dots = new();
    private readonly Label _label = new() { Font = Fonts.Reading, Wraps = false };

    public ChipView(TileLook look, bool isWord)
    {
        (_look, _textSize) = (look, SizeOf(isWord));
        _body = new SpriteRenderer { Sprite = look.Body };
        _border = new SpriteRenderer { Sprite = look.Rim };
        _face = new SpriteRenderer { Sprite = look.Face };
        _soundIcon = new SpriteRenderer { Sprite = look.Sound };
        _mixedIcon = new SpriteRenderer { Sprite = look.Sound };
    }

    /// <summary>Of a tile on which this text is as large as all others. A number has its dots below it.</summary>
    public static float WidthFor(string text, bool isWord) => char.IsDigit(text[0])
        ? TileLook.Height
        : MathF.Max(TileLook.Height, new Label { Font = Fonts.Reading, Wraps = false, FontSize = SizeOf(isWord), Text = text }.Measure().X + SidePadding);

    public string ChipLabel => _label.Text;

    /// <summary>In units.</summary>
    public float TileWidth => _look.Width / Screen.PixelsPerUnit;

    /// <summary>Lies on the tile's own node, so that it tells how far in front the tile is.</summary>
    public SpriteRenderer ChipRenderer => _body;

    public void SetChipByBitesType(LpSequencingBites.SequencingBitesType type)
    {
        _soundIcon.Node.Active = type == LpSequencingBites.SequencingBitesType.Sound;
        _mixedIcon.Node.Active = type == LpSequencingBites.SequencingBitesType.Mixed;
        _label.Node.Active = _dots.Node.Active = type != LpSequencingBites.SequencingBitesType.Sound;
    }

    public void SetLabelText(string text)
    {
        _label.Text = text;
        _label.FontSize = _textSize;
        Node.Name = text;
        if (int.TryParse(text, CultureInfo.InvariantCulture, out var number))
        {
            // Who can't read it yet counts.
            _label.FontSize = NumberSize;
            _label.Node.LocalPosition = new(0, 0.26f, 0);
            _dots.Sprite = TileLook.DrawDots(number);
        }
    }

    /// <summary>Colours the rim and the marks; the letters keep their own.</summary>
    public void SetChipColor(Colour colour)
    {
        _border.Colour = colour;
        _soundIcon.Colour = _mixedIcon.Colour = colour;
    }

    public void SetLabelColor(Colour colour) => _label.Colour = _dots.Colour = colour;

    public void SetDraggingView() => SetOrderLayer(DragOrderLayer);

    public void SetPlacedView() => SetOrderLayer(PlacedOrderLayer);

    public void SetOrderLayer(int order)
    {
        (_body.Order, _border.Order, _face.Order) = (order, order + 1, order + 2);
        _soundIcon.Order = _mixedIcon.Order = _label.Order = _dots.Order = order + 3;
    }

    private static float SizeOf(bool isWord) => isWord ? WordSize : LetterSize;

    protected override void OnCreate()
    {
        Node.Add(_body);
        Node.Children.Add(new Node("Rim", _border));
        Node.Children.Add(new Node("Face", _face));
        Node.Children.Add(new Node("Sound", _soundIcon));
        Node.Children.Add(new Node("Sound mark", _mixedIcon) { LocalPosition = new(0, -0.47f, 0), Scale = new(0.26f) });
        Node.Children.Add(new Node("Label", _label) { LocalPosition = new(0, 0.06f, 0) });
        Node.Children.Add(new Node("Dots", _dots) { LocalPosition = new(0, -0.22f, 0) });
        SetPlacedView();
        SetChipColor(ColorSettings.DefaultChipColor);
    }
}
