using System.Numerics;

namespace Zerin.Engine;

/// <summary>
/// A text, on a canvas or in the world. On a plain node it is as long as its lines, and begins, ends or has its middle
/// at the node, as <see cref="Align"/> says. On a canvas it lets the pointer through, unless told otherwise.
/// </summary>
#pragma warning disable CA1001 // A component gives back what it owns in OnDestroy.
public sealed class Label : Renderer, IFitted
#pragma warning restore CA1001
{
    internal const float UsualLineSpacing = 1.25f;

    private readonly TextBlock _block = new();
    private (TextStyle Style, float MaxWidth, Vector2 Size) _measured;

    public Label() => TakesPointer = false;

    // Content that was read from a file may lack a text, whatever its type says.
    public string Text { get; set => Picture.Set(ref field, value ?? ""); } = "";

    /// <summary>Null for the default font.</summary>
    public Font? Font { get; set => Picture.Set(ref field, value); }

    /// <summary>Height of the type in pixels of the virtual screen.</summary>
    public float FontSize { get; set => Picture.Set(ref field, value); } = 48;

    public TextAlign Align { get; set => Picture.Set(ref field, value); } = TextAlign.Centre;
    public bool Wraps { get; set => Picture.Set(ref field, value); } = true;

    /// <summary>Takes a smaller size when the text doesn't fit its box.</summary>
    public bool ShrinksToFit { get; set => Picture.Set(ref field, value); }

    /// <summary>Distance of two lines as a multiple of the font size.</summary>
    public float LineSpacing { get; set => Picture.Set(ref field, value); } = UsualLineSpacing;

    /// <summary>Gives the node just the size that the text needs.</summary>
    public bool FitsWidth { get; set => Picture.Set(ref field, value); }
    public bool FitsHeight { get; set => Picture.Set(ref field, value); }

    /// <summary>Where a text that gives its node the width has to end; a longer one shrinks or wraps.</summary>
    public float MaxWidth { get; set => Picture.Set(ref field, value); } = float.PositiveInfinity;

    internal override Rect Extent
    {
        get
        {
            if (Node is UiNode)
            {
                return Box;
            }

            var place = LaidOut.Place;
            return new(place.X, -place.Top, place.Width, place.Height);
        }
    }

    /// <summary>The letters at their places, from the upper left corner of the box.</summary>
    internal TextBlock LaidOut
    {
        get
        {
            _block.Lay(Style);
            return _block;
        }
    }

    private TextStyle Style => new(Text, Font ?? Font.Default, FontSize)
    {
        Box = Node is UiNode ? Box.Size : null,
        Align = Align,
        Wraps = Wraps,
        ShrinksToFit = ShrinksToFit,
        LineSpacing = LineSpacing,
    };

    /// <summary>Size that the text needs, in pixels, when no line is longer than that.</summary>
    public Vector2 Measure(float maxWidth = float.PositiveInfinity)
    {
        var style = new TextStyle(Text, Font ?? Font.Default, FontSize) { LineSpacing = LineSpacing };
        if (_measured.Style != style || _measured.MaxWidth != maxWidth)
        {
            _measured = (style, maxWidth, _block.Measure(style, maxWidth));
        }

        return _measured.Size;
    }

    protected internal override void OnEnable() => Game.Current.Layouts.Add(this);

    protected internal override void OnDisable() => Game.Current.Layouts.Remove(this);

    protected internal override void OnDestroy() => _block.Dispose();

    void IFitted.Fit()
    {
        if ((FitsWidth || FitsHeight) && Node is UiNode node)
        {
            var change = Measure(FitsWidth || !Wraps ? float.PositiveInfinity : node.BoxSize.X) - node.BoxSize;
            change.X = MathF.Min(change.X, MaxWidth - node.BoxSize.X);
            node.Size += new Vector2(FitsWidth ? change.X : 0, FitsHeight ? change.Y : 0);
        }
    }

    internal override void Paint(Painter painter)
    {
        if (Text.Length > 0)
        {
            var (box, text) = (Box, LaidOut);
            painter.Draw(text, new(box.Left, box.Top), text.FirstBaseline);
        }
    }
}
