using Zerin.Engine;

namespace App.TrueOrFalse.Scripts;

/// <summary>Each card has colours of its own: for the frame, and a deeper one behind the picture.</summary>
internal static class TrueOrFalseCardColors
{
    private static readonly (Colour Primary, Colour Secondary)[] Colours =
    [
        (Colour.Hex("#FFCC8B"), Colour.Hex("#FF9F22")),
        (Colour.Hex("#E5F96E"), Colour.Hex("#BFDF00")),
        (Colour.Hex("#5DDEFF"), Colour.Hex("#4BB3CE")),
        (Colour.Hex("#C4B7F4"), Colour.Hex("#AA98F0")),
        (Colour.Hex("#FDF05A"), Colour.Hex("#FFC000")),
    ];

    public static (Colour Frame, Colour Ground) Of(int card) => Colours[ColorIndex(card)];

    /// <summary>The first colour is for the first card alone; the others take turns.</summary>
    public static int ColorIndex(int card) => card < Colours.Length ? card : ((card - 1) % (Colours.Length - 1)) + 1;
}
