using System.Globalization;

namespace Zerin.Engine;

/// <summary>A text with a caret in it. A letter and its marks are one step for the caret.</summary>
internal readonly record struct TextEdit(string Text, int Caret)
{
    public TextEdit Typed(string typed)
    {
        // A mark that was typed alone belongs to the letter before it.
        var before = (Text[..Caret] + typed).Normalize();
        return new(before + Text[Caret..], before.Length);
    }

    public TextEdit Left()
    {
        var starts = StringInfo.ParseCombiningCharacters(Text);
        var caret = Caret;
        return this with { Caret = starts.LastOrDefault(start => start < caret) };
    }

    public TextEdit Right() =>
        this with { Caret = Caret + StringInfo.GetNextTextElementLength(Text.AsSpan(Caret)) };

    /// <summary>Without what lies between this caret and the other one.</summary>
    public TextEdit Erased(TextEdit until) => this with { Text = Text.Remove(Caret, until.Caret - Caret) };
}
