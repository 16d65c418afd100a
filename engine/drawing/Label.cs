using System.Numerics;

namespace Zerin.Engine;

/// <summary>A text, on a canvas or in the world.</summary>
public sealed class Label : Renderer
{
    private string _text = "";
    private Font? _font;
    private float _fontSize = 48;
    private TextAlign _align = TextAlign.Centre;
    private bool _wraps = true;
    private bool _shrinksToFit;

    public string Text
    {
        get => _text;
        set => Set(ref _text, value);
    }

    /// <summary>Null for the default font.</summary>
    public Font? Font
    {
        get => _font;
        set => Set(ref _font, value);
    }

    /// <summary>Height of the type in pixels of the virtual screen.</summary>
    public float FontSize
    {
        get => _fontSize;
        set => Set(ref _fontSize, value);
    }

    public TextAlign Align
    {
        get => _align;
        set => Set(ref _align, value);
    }

    public bool Wraps
    {
        get => _wraps;
        set => Set(ref _wraps, value);
    }

    /// <summary>Takes a smaller size when the text doesn't fit its box.</summary>
    public bool ShrinksToFit
    {
        get => _shrinksToFit;
        set => Set(ref _shrinksToFit, value);
    }

    /// <summary>Size that the text needs, in pixels, when no line is longer than that.</summary>
    public Vector2 Measure(float maxWidth = float.PositiveInfinity) => throw new NotImplementedException();

    internal override Rect Extent => throw new NotImplementedException();

    internal override void Paint(Painter painter) => throw new NotImplementedException();
}
