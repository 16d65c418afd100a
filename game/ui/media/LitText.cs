using App.UI.Kit;
using Zerin.Engine;

namespace App.UI.Media;

/// <summary>
/// A text in the letters that children learn, whose words light up as they are heard. The letters of a long one are smaller, so
/// that it never leaves its place.
/// </summary>
public sealed class LitText(string name, float largestSize) : UiNode(name)
{
    private const float LineHeight = 1.35f;
    private const float Growth = 1.1f;
    private const float SmallerBy = 0.96f;
    private const float SmallestSize = 20;

    // Lines of about the same length may still differ by half a word.
    private const float MostFilled = 0.9f;

    private readonly List<(UiNode Node, Label Label)> _words = [];
    private readonly Plate _mark = new() { Fill = Palette.Sun.WithAlpha(0.75f), Radius = Corner.Field };
    private UiNode? _markNode;
    private int _lit = -1;
    private float _fontSize;

    /// <summary>The whole text that is shown; an empty one clears it.</summary>
    public string Words { get; private set; } = "";

    public void Show(string text)
    {
        if (text == Words)
        {
            return;
        }

        Words = text;
        _lit = -1;
        _words.ForEach(static word => word.Node.Destroy());
        _words.Clear();
        _markNode ??= Mark();
        _markNode.Active = false;
        Lay(text);
    }

    /// <summary>Marks one word, counted from 0; -1 for none. A word has a letter or a digit.</summary>
    public void Light(int number)
    {
        if (number == _lit || _markNode is null)
        {
            return;
        }

        if (_lit >= 0 && _lit < _words.Count)
        {
            _words[_lit].Node.ScaleTo(1, 0.12f);
        }

        _lit = number;
        _markNode.Active = number >= 0 && number < _words.Count;
        if (_markNode.Active)
        {
            var word = _words[number].Node;
            word.ScaleTo(Growth, 0.1f).Eased(Ease.BackOut);
            (_markNode.At, _markNode.Size) = (word.At, new((word.Size.X * Growth) + 8, _fontSize * LineHeight));
        }
    }

    private UiNode Mark()
    {
        var node = new UiNode("Mark", _mark);
        Children.Add(node);
        return node;
    }

    private void Lay(string text)
    {
        // What is no word, such as a dash, stays with the word before it.
        var parts = new List<string>();
        foreach (var part in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (parts.Count == 0 || part.Any(char.IsLetterOrDigit))
            {
                parts.Add(part);
            }
            else
            {
                parts[^1] += $" {part}";
            }
        }

        var labels = parts.ConvertAll(static part => new Label { Text = part, Font = Fonts.Reading, Colour = Palette.Ink, Wraps = false });
        var (widths, gap, lines) = Fit(labels);
        var top = (lines.Count - 1) * _fontSize * LineHeight / 2;
        for (var (line, first) = (0, 0); line < lines.Count; first += lines[line++])
        {
            var own = widths.GetRange(first, lines[line]);
            var x = -(own.Sum() + (gap * (own.Count - 1))) / 2;
            for (var i = 0; i < own.Count; i++)
            {
                var word = labels[first + i];
                var node = new UiNode(word.Text, word)
                {
                    Size = new(own[i] + 4, _fontSize * LineHeight),
                    At = new(x + (own[i] / 2), top - (line * _fontSize * LineHeight)),
                };
                x += own[i] + gap;
                Children.Add(node);
                _words.Add((node, word));
            }
        }
    }

    /// <summary>In the largest letters with which all lines have room.</summary>
    private (List<float> Widths, float Gap, List<int> Lines) Fit(List<Label> labels)
    {
        for (_fontSize = largestSize; ; _fontSize *= SmallerBy)
        {
            labels.ForEach(label => label.FontSize = _fontSize);
            var widths = labels.ConvertAll(static label => label.Measure().X);
            var gap = _fontSize * 0.34f;
            var lines = BreakIntoLines(widths, gap);
            if (lines.Count * _fontSize * LineHeight <= Box.Height || _fontSize < SmallestSize)
            {
                return (widths, gap, lines);
            }
        }
    }

    /// <summary>How many words stand in each line. Lines are about equally long.</summary>
    private List<int> BreakIntoLines(List<float> widths, float gap)
    {
        var whole = widths.Sum() + (gap * (widths.Count - 1));
        var count = MathF.Max(1, MathF.Ceiling(whole / MathF.Max(1, Box.Width * MostFilled)));
        var (lines, width) = (new List<int> { 0 }, 0f);
        foreach (var word in widths)
        {
            if (lines[^1] > 0 && lines.Count < count && width + (word / 2) > whole / count)
            {
                lines.Add(0);
                width = 0;
            }

            lines[^1]++;
            width += word + gap;
        }

        return lines;
    }
}
