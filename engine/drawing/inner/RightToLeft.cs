using System.Globalization;

namespace Zerin.Engine;

/// <summary>
/// Lets names in Arabic or Hebrew be read, although everything else runs to the right: their letters are put into the
/// order in which they are seen. A text of several such lines is more than this can do.
/// </summary>
internal static class RightToLeft
{
    public static string Arrange(string text)
    {
        var start = text.AsSpan().IndexOfAnyInRange('\u0590', '\u08FF');
        if (start < 0)
        {
            return text;
        }

        var end = start + 1;
        for (var i = end; i < text.Length && (IsTurned(text[i]) || !char.IsLetterOrDigit(text[i])); i++)
        {
            // Blanks and hyphens turn with the words on their two sides.
            end = IsTurned(text[i]) ? i + 1 : end;
        }

        return string.Concat(text.AsSpan(0, start), Turn(text[start..end]), Arrange(text[end..]));
    }

    private static bool IsTurned(char letter) => letter is >= '\u0590' and <= '\u08FF';

    // Marks stay behind their letters.
    private static string Turn(string words)
    {
        var places = StringInfo.ParseCombiningCharacters(words);
        return string.Concat(places.Select((place, i) => words[place..(i + 1 < places.Length ? places[i + 1] : words.Length)]).Reverse());
    }
}
